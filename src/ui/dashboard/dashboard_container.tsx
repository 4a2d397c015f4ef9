import { useApp } from '#/app/app';
import { ErrorBoundary } from '#/app/error_boundary';
import { useMediaQuery } from '#/app/use_media_query';
import { useViewModel } from '#/app/use_view_model';
import { useWasDrawn } from '#/app/use_was_drawn';
import { isChristmas, now } from '#/extensions/date_time';
import type { DashboardSpaces } from '#/models/enumerations';
import { ResDimensions } from '#/res/res_dimensions';
import css from '#/ui/dashboard/dashboard_container.module.css';
import { AdSpace, ChristmasSpace, Prompts, spaces } from '#/ui/dashboard/spaces';
import { DashboardContainerViewModel } from '#/ui/dashboard/viewmodels/dashboard_container_view_model';
import { Welcome } from '#/ui/dashboard/welcome';
import { Button } from '#/ui/widgets/elements/buttons';
import { Loading } from '#/ui/widgets/frames/loading';

/** The home section: what the user has chosen to see of the log, in the order of their choice. */
export function DashboardContainer() {
  const { navigator, texts } = useApp();
  const { loading, isEmpty, logged, order } = useViewModel(DashboardContainerViewModel);
  const wasDrawn = useWasDrawn();
  const hasLargeLetters = useMediaQuery(ResDimensions.largeLetters);
  if (loading) return <Loading text={texts.text('loading')} />;
  if (isEmpty) return <Welcome isSignedIn={logged} />;
  // The prompts stand below the page and stay in sight. Large ones would take a quarter of the screen, so they
  // scroll with the page, far enough down that nothing in sight moves when they appear.
  const prompts = wasDrawn && (
    <ErrorBoundary>
      <Prompts hasProfile={order.includes('PLAYER_PROFILE')} />
    </ErrorBoundary>
  );
  return (
    <div className={css.page}>
      <div className={css.scrolled}>
        <div className={css.spaces}>
          <Spaces order={order.slice(0, 2)} />
          {isChristmas(now()) && (
            <ErrorBoundary>
              <ChristmasSpace />
            </ErrorBoundary>
          )}
          {wasDrawn && (
            <ErrorBoundary>
              <AdSpace />
            </ErrorBoundary>
          )}
          <Spaces order={order.slice(2, 3)} />
          {hasLargeLetters && prompts}
          {wasDrawn && <Spaces order={order.slice(3)} />}
          {/* Before the other spaces, it would slip away from under the finger. */}
          {wasDrawn && (
            <Button
              onClick={() => navigator.push('/preferences-order-dashboard')}
              className={css.order}
            >
              {texts.text('order_dashboard')}
            </Button>
          )}
        </div>
      </div>
      {!hasLargeLetters && prompts}
    </div>
  );
}

const Spaces = ({ order }: { order: readonly DashboardSpaces[] }) =>
  order.map(space => {
    const View = spaces[space];
    return (
      <ErrorBoundary key={space}>
        <View />
      </ErrorBoundary>
    );
  });
