#include "container/tree/messages.h"

#include <QApplication>
#include <QMessageBox>

namespace orv {

bool Question(const QString& text) {
  return QMessageBox::question(QApplication::activeWindow(), QStringLiteral("Question"), text) ==
         QMessageBox::Yes;
}

void Information(const QString& text) {
  QMessageBox::information(QApplication::activeWindow(), QStringLiteral("Information"), text);
}

}  // namespace orv
