/**
 * Hands a report to our own server, even while the page is being closed. A report that gets lost
 * is not worth an error.
 */
export function sendReport(path: '/api/crash' | '/api/events', report: object): void {
  fetch(path, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-ludorin': '1' },
    body: JSON.stringify(report),
    keepalive: true,
  }).catch(() => {});
}
