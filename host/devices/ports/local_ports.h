// The computer's serial and parallel ports, as dialogs offer them.
#pragma once

#include <QStringList>

class QWidget;

namespace orv {

QStringList SerialPortNames();
QStringList ParallelPortNames();

void WarnOfNoSerialPort(QWidget* parent);
void WarnOfNoParallelPort(QWidget* parent);

}  // namespace orv
