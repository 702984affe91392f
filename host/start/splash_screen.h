// The picture that is shown while the plug-ins are loaded.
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
  QPixmap FPicture;  // drawn only once, because it is shown again for each plug-in
  QString FModules;
};

}  // namespace orv
