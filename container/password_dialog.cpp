#include "container/password_dialog.h"

#include <QApplication>
#include <QInputDialog>
#include <QThread>

#include "base/text.h"
#include "common/text/translate.h"
#include "container/engine/file_system/events.h"

namespace orv {
namespace {

QString FromAnsi(const std::string& text) {
  return QString::fromStdU16String(base::DecodeBytes(text));
}

}  // namespace

std::optional<std::string> AskEntryPassword(const std::string& entryName,
                                            const std::string& candidate) {
  const auto* const application = qobject_cast<QApplication*>(QCoreApplication::instance());
  if (!application || QThread::currentThread() != application->thread()) return std::nullopt;
  bool accepted = false;
  const QString text = QInputDialog::getText(
      QApplication::activeWindow(), Tr("Password for \"%1\"").arg(FromAnsi(entryName)),
      Tr("Enter password: "), QLineEdit::Password, FromAnsi(candidate), &accepted);
  if (!accepted) return std::nullopt;
  return base::EncodeBytes(text.toStdU16String());
}

void UsePasswordDialog() {
  SetDefaultPasswordHandler(
      [](const std::string& fileName, std::string& newPassword, bool& skipFile) {
        const auto answer = AskEntryPassword(fileName, newPassword);
        skipFile = !answer;
        if (answer) newPassword = *answer;
      });
}

}  // namespace orv
