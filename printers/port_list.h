// The ports of our port monitor.
#pragma once

#include "printers/list_panel.h"

namespace orv::printers {

class TPortList : public TListPanel {
 public:
  explicit TPortList(QWidget* parent);

  void Refresh();

 private:
  // Opens the dialog that changes the port, or adds one when the name is empty.
  void Edit(const QString& port);
  void Delete();
};

}  // namespace orv::printers
