// The program's one window: printers with the queue of the selected one, and ports.
#pragma once

#include <QWidget>

namespace orv::printers {

class TPrintersWindow : public QWidget {
 public:
  // The monitors must be installed.
  TPrintersWindow();

 protected:
  void closeEvent(QCloseEvent* event) override;
};

}  // namespace orv::printers
