// Messages that inform the user that the computer has no port of this kind.
#pragma once

class QWidget;

namespace orv {

void WarnOfNoSerialPort(QWidget* parent);
void WarnOfNoParallelPort(QWidget* parent);

}  // namespace orv
