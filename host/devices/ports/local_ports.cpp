#include "host/devices/ports/local_ports.h"

#include "common/text/translate.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {

void WarnOfNoSerialPort(QWidget* parent) {
  ShowTaskDialog(parent, {.Title = Tr("Searching for COM Ports"),
                          .Content = Tr("No serial port was found on this computer"),
                          .Icon = QMessageBox::Warning});
}

void WarnOfNoParallelPort(QWidget* parent) {
  ShowTaskDialog(parent, {.Title = Tr("Searching for LPT Ports"),
                          .Content = Tr("No parallel port was found on this computer"),
                          .Icon = QMessageBox::Warning});
}

}  // namespace orv
