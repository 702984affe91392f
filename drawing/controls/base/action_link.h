// Keeps a control in sync with a QAction: its caption, hint, enabled state and visibility. A value
// that was changed on the control itself no longer follows the action.
#pragma once

#include <QAction>
#include <QPointer>

namespace orv {

class TZWDeCustomControl;

class TZWDeControlActionLink {
 public:
  // Copies all these values from the action to the control.
  TZWDeControlActionLink(TZWDeCustomControl& client, QAction& action);
  TZWDeControlActionLink(const TZWDeControlActionLink&) = delete;
  TZWDeControlActionLink& operator=(const TZWDeControlActionLink&) = delete;
  ~TZWDeControlActionLink() { QObject::disconnect(FConnection); }

  void Trigger() const {
    if (FAction) FAction->trigger();
  }

 private:
  struct TValues {
    explicit TValues(const QAction& action)
        : Text(action.text()),
          Hint(action.toolTip()),
          Enabled(action.isEnabled()),
          Visible(action.isVisible()) {}
    QString Text;
    QString Hint;
    bool Enabled;
    bool Visible;
  };
  void Follow();

  TZWDeCustomControl& FClient;
  QPointer<QAction> FAction;
  TValues FLast;
  QMetaObject::Connection FConnection;
};

}  // namespace orv
