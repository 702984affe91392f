#include "host/devices/ports/local_ports.h"

#include "common/computer/ports.h"
#include "common/text/translate.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {

QStringList SerialPortNames() {
  TzelComLptPortsInfo ports;
  QStringList names;
  for (int i = 0; i < ports.GetComPortsCount(); ++i) names += ports.GetComPorts(i);
  return names;
}

QStringList ParallelPortNames() {
  TzelComLptPortsInfo ports;
  QStringList names;
  for (int i = 0; i < ports.GetLptPortsCount(); ++i) names += ports.GetLptPorts(i);
  return names;
}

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
