// Lets a control follow an action: each of its caption, hint, enabled state and visibility as long
// as the two agree on it, so that a value which the control was given itself stays.
#pragma once

#include <QAction>
#include <QPointer>

namespace orv {

class TZWDeCustomControl;

class TZWDeControlActionLink {
 public:
  // Takes all the values over.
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
