// These messages tell the user that the computer has no port of that kind.
#pragma once

class QWidget;

namespace orv {

void WarnOfNoSerialPort(QWidget* parent);
void WarnOfNoParallelPort(QWidget* parent);

}  // namespace orv
