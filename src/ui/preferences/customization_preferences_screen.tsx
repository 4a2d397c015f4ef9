/*
 * Shows the settings for the look of the app, the values filled into new plays, the sections and
 * the pictures. Switches show a value of the shared view model and hand its change method straight
 * to the control. Choices with more than two values open a dialog, and the picture choices are
 * written back here once it closes. Reworking the existing pictures is a job of its own, which
 * starts after a question.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { RangeImageType } from '#/models/enumerations';
import { LONGEST_SIDE } from '#/services/images/image_service';
import {
  PreferenceCheck,
  PreferenceGroup,
  PreferenceItem,
} from '#/ui/preferences/preference_items';
import { RangeImageTypeDialog } from '#/ui/preferences/range_image_type_dialog';
import { ThemeColorDialog } from '#/ui/preferences/theme_color_dialog';
import { ThemeDialog } from '#/ui/preferences/theme_dialog';
import { CustomizationViewModel } from '#/ui/preferences/viewmodels/customization_view_model';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Screen } from '#/ui/widgets/frames/screen';

export function CustomizationPreferencesScreen() {
  const { navigator, texts } = useApp();
  // The change methods are passed on without the model in front of them at call time, so they have
  // to work without `this`. Turning one into an ordinary method that relies on it would break the
  // switches.
  const model = useViewModel(CustomizationViewModel);
  // The navigator takes a component, as for the theme dialogs, or a path, as for the three
  // ordering pages. A path is plain text here, so renaming such a route means changing it here
  // too. The last group is drawn when `useAI` is set.
  return (
    <Screen title={texts.text('customization')}>
      <PreferenceGroup title={texts.text('theme')}>
        <PreferenceItem
          icon="brightness_medium"
          title={texts.text('select_theme')}
          onPressed={() => navigator.push(ThemeDialog)}
        />
        <PreferenceItem
          icon="palette"
          title={texts.text('select_theme_primary_color')}
          onPressed={() => navigator.push(ThemeColorDialog)}
        />
      </PreferenceGroup>
      <PreferenceGroup title={texts.text('automatic_values')}>
        <PreferenceCheck
          icon="person"
          title={texts.text('add_my_player_in_new_plays')}
          value={model.addMePlayerInPlay}
          onChanged={model.changeAddMePlayerInPlay}
        />
        <PreferenceCheck
          icon="location_on"
          title={texts.text('add_last_location_in_new_plays')}
          value={model.addLastLocationInPlay}
          onChanged={model.changeAddLastLocationInPlay}
        />
        <PreferenceCheck
          icon="tag"
          title={texts.text('add_ludorin_tag_in_new_plays')}
          value={model.addTagInCommentInPlay}
          onChanged={model.changeAddTagInCommentInPlay}
        />
      </PreferenceGroup>
      <PreferenceGroup title={texts.text('sections')}>
        <PreferenceCheck
          icon="view_week"
          title={texts.text('add_one_more_section')}
          subtitle={texts.text('add_one_more_section_msg')}
          value={model.oneMoreSectionInMenu}
          onChanged={model.changeOneMoreSectionInMenu}
        />
        <PreferenceItem
          icon="reorder"
          title={texts.text('order_sections')}
          onPressed={() => navigator.push('/preferences-order-sections')}
        />
        <PreferenceItem
          icon="home"
          title={texts.text('order_dashboard')}
          onPressed={() => navigator.push('/preferences-order-dashboard')}
        />
        <PreferenceItem
          icon="casino"
          title={texts.text('order_sections_games')}
          onPressed={() => navigator.push('/preferences-order-games')}
        />
      </PreferenceGroup>
      <Photos />
      {model.useAI && (
        <PreferenceGroup title={texts.text('ai')}>
          <PreferenceCheck
            icon="visibility_off"
            title={texts.text('no_show_ai_apps')}
            value={model.noShowAIApps}
            onChanged={model.changeNoShowAIApps}
          />
        </PreferenceGroup>
      )}
    </Screen>
  );
}

/**
 * Maps the stored level to the key of its text. The names differ on purpose of lookup: NORMAL is
 * shown with the text 'middle', not 'normal'. `as const` keeps the values as literal keys that
 * `texts.text` can check.
 */
const levels = { LOW: 'low', NORMAL: 'middle', HIGH: 'high' } as const;

function Photos() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(CustomizationViewModel);
  // Both settings share the type `RangeImageType`, so the compiler would not notice if they were
  // swapped. Each has its own describe function: pixels for the size, a word for the quality.
  const { resizeImage, qualityImage } = model;
  const describeQuality = (level: RangeImageType) => texts.text(levels[level]);
  const describeSize = (level: RangeImageType) => `${LONGEST_SIDE[level]} px`;

  // The dialog gets the current level to mark and a function that words the levels, so one dialog
  // serves size and quality alike. The subtitle of the item uses the same function, which keeps
  // both wordings equal.
  const chooseSize = async () => {
    const size = await navigator.push(RangeImageTypeDialog, {
      title: texts.text('size_image'),
      selected: resizeImage,
      describe: describeSize,
    });
    // A dialog left without a choice gives no level, and the setting stays. The levels are
    // non-empty strings, so this check cannot drop a real choice.
    if (size) model.changeResizeImage(size);
  };
  const chooseQuality = async () => {
    const quality = await navigator.push(RangeImageTypeDialog, {
      title: texts.text('quality_image'),
      selected: qualityImage,
      describe: describeQuality,
    });
    // The same rule as for the size: without an answer nothing is written.
    if (quality) model.changeQualityImage(quality);
  };
  const askToResize = async () => {
    // Counted on the press rather than on render, and awaited before the push because the message
    // names the number. The count serves the question alone and is not handed to the job.
    const count = await model.countImages();
    const isSure = await navigator.push(SimpleAlertDialog, {
      icon: 'image',
      title: texts.text('modify_all_images'),
      message: texts.replaceText('modify_all_images_msg', '%%ITEMS%%', count),
    });
    // The method is passed uncalled, since `followJob` is what starts it. Calling it here would
    // begin the work before the job is being followed.
    if (isSure) await followJob(app, model.resizeAllImages);
  };
  return (
    <PreferenceGroup title={texts.text('working_images')}>
      <PreferenceItem
        icon="photo_size_select_large"
        title={texts.text('size_image')}
        subtitle={describeSize(resizeImage)}
        onPressed={chooseSize}
      />
      <PreferenceItem
        icon="high_quality"
        title={texts.text('quality_image')}
        subtitle={describeQuality(qualityImage)}
        onPressed={chooseQuality}
      />
      <PreferenceItem
        icon="compress"
        title={texts.text('modify_all_images')}
        onPressed={askToResize}
      />
    </PreferenceGroup>
  );
}
