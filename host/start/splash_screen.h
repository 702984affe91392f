// The picture that stands on the screen while the plug-ins are loaded.
#pragma once

#include <QWidget>

namespace orv {

class TfrmSplashScreen : public QWidget {
 public:
  TfrmSplashScreen();

  void ShowModule(const QString& text);

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  QPixmap FPicture;  // drawn once, since it is shown anew for each plug-in
  QString FModules;
};

}  // namespace orv
