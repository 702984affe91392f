#include "common/debug_output.h"

#include <QDebug>

#include "common/resource_texts.h"

namespace orv {

std::atomic<bool> DebugMode = false;

namespace TzelUtils {

void DebugString(const QString& text) {
  if (DebugMode) qDebug().noquote() << text;
}

void SendDebugException(const QString& procedure, const QString& message) {
  DebugString(
      QString::asprintf(rsDebugExceptionMsg, qUtf8Printable(procedure), qUtf8Printable(message)));
}

}  // namespace TzelUtils
}  // namespace orv
