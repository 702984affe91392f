#include <QApplication>
#include <QDialog>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QLabel>
#include <QLineEdit>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "model/document/database/login.h"

namespace orv {
namespace {

TLoginHandler loginHandler;

std::optional<TLogin> ShowLoginDialog(const QString& database, const TLogin& proposal) {
  QDialog dialog(QApplication::activeWindow());
  dialog.setWindowTitle(Tr("Database login"));
  auto* const name = new QLabel(database);
  name->setTextFormat(Qt::PlainText);
  auto* const user = new QLineEdit(proposal.User);
  auto* const password = new QLineEdit(proposal.Password);
  password->setEchoMode(QLineEdit::Password);
  auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
  QObject::connect(buttons, &QDialogButtonBox::accepted, &dialog, &QDialog::accept);
  QObject::connect(buttons, &QDialogButtonBox::rejected, &dialog, &QDialog::reject);

  auto* const form = new QFormLayout(&dialog);
  form->addRow(Tr("Database:"), name);
  form->addRow(Tr("&User name:"), user);
  form->addRow(Tr("&Password:"), password);
  form->addRow(buttons);
  (proposal.User.isEmpty() ? user : password)->setFocus();
  // Whoever opens the database may show the wait cursor.
  QGuiApplication::setOverrideCursor(Qt::ArrowCursor);
  const base::ScopeGuard restoreCursor(&QGuiApplication::restoreOverrideCursor);
  if (dialog.exec() != QDialog::Accepted) return std::nullopt;
  return TLogin{user->text(), password->text()};
}

}  // namespace

void SetLoginHandler(TLoginHandler handler) {
  loginHandler = std::move(handler);
}

void UseLoginDialog() {
  SetLoginHandler(ShowLoginDialog);
}

std::optional<TLogin> AskLogin(const QString& database, const TLogin& proposal) {
  return loginHandler ? loginHandler(database, proposal) : proposal;
}

}  // namespace orv
