// For dialogs that need a local port where the computer has none.
#pragma once

class QWidget;

namespace orv {

void WarnOfNoSerialPort(QWidget* parent);
void WarnOfNoParallelPort(QWidget* parent);

}  // namespace orv
