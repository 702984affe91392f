// Messages that inform the user that the computer has no serial or no parallel port.
#pragma once

class QWidget;

namespace orv {

void WarnOfNoSerialPort(QWidget* parent);
void WarnOfNoParallelPort(QWidget* parent);

}  // namespace orv
