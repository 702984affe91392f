// The banner of the welcome page, with its tabs.
#pragma once

#include <QWidget>

class QButtonGroup;

namespace orv {

class TWelcomeHeader : public QWidget {
  Q_OBJECT

 public:
  // Devices and Settings work like buttons: the previously active tab stays active.
  enum TTab { New, Devices, Settings, Support };

  explicit TWelcomeHeader(QWidget* parent = nullptr);

  // Reduces the header's height if the page would otherwise need a scroll bar.
  void FitInto(int room);

 signals:
  void TabChosen(int tab);

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  QButtonGroup* FTabs;
};

}  // namespace orv
