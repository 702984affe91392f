// The banner of the welcome page, with its tabs.
#pragma once

#include <QWidget>

class QButtonGroup;

namespace orv {

class TWelcomeHeader : public QWidget {
  Q_OBJECT

 public:
  // Devices and Settings act as buttons: the tab that was active stays so.
  enum TTab { New, Devices, Settings, Support };

  explicit TWelcomeHeader(QWidget* parent = nullptr);

  // Becomes lower where the page would otherwise have to scroll.
  void FitInto(int room);

 signals:
  void TabChosen(int tab);

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  QButtonGroup* FTabs;
};

}  // namespace orv
