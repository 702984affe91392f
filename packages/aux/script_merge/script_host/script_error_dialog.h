// A message box for the error of a script. It has a fixed-width font and does not wrap lines.
#pragma once

#include <QFont>

#include "packages/aux/script_merge/script_host/script_engine.h"

namespace orv {

enum class TawScriptErrorIcon { eiInfo, eiError };

class ZELBASICXMLMERGE_EXPORT TawScriptErrorDlg {
 public:
  explicit TawScriptErrorDlg(QWidget* owner = nullptr);

  void ShowModalMsg(const QString& msg, TawScriptErrorIcon icon) const;
  void ShowModalError(const TawScriptError& error) const;

  QString Caption;
  QFont ErrorFont{QStringLiteral("Courier New"), 8};
  QFont Font;
  int Width = 500;
  int Height = 150;

 private:
  QWidget* FOwner;
};

}  // namespace orv
