#include "drawing/controls/base/action_link.h"

#include "drawing/controls/base/custom_control.h"

namespace orv {

TZWDeControlActionLink::TZWDeControlActionLink(TZWDeCustomControl& client, QAction& action)
    : FClient(client), FAction(&action), FLast(action) {
  client.SetText(FLast.Text);
  client.setToolTip(FLast.Hint);
  client.setEnabled(FLast.Enabled);
  // Showing a control without a parent would open it as a window.
  if (client.parentWidget() || !FLast.Visible) client.setVisible(FLast.Visible);
  FConnection = QObject::connect(&action, &QAction::changed, &client, [this] { Follow(); });
}

void TZWDeControlActionLink::Follow() {
  const TValues now(*FAction);
  const TValues last = std::exchange(FLast, now);
  if (FClient.Text().compare(last.Text, Qt::CaseInsensitive) == 0) FClient.SetText(now.Text);
  if (FClient.toolTip() == last.Hint) FClient.setToolTip(now.Hint);
  if (FClient.isEnabledTo(FClient.parentWidget()) == last.Enabled) FClient.setEnabled(now.Enabled);
  if (FClient.isHidden() != last.Visible) FClient.setVisible(now.Visible);
}

}  // namespace orv
