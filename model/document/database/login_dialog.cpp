#include <QApplication>
#include <QDialog>
#include <QDialogButtonBox>
#include <QFileInfo>
#include <QFormLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "model/document/database/login.h"

namespace orv {
namespace {

using enum QDialogButtonBox::StandardButton;

constexpr int kDialogWidth = 440;

TLoginHandler loginHandler;

// Shows a text of the document in one paragraph, so that it cannot pretend to be further lines.
QLabel* Shown(const QString& text) {
  auto* const label = new QLabel(text.simplified());
  label->setTextFormat(Qt::PlainText);
  label->setWordWrap(true);
  return label;
}

void AddPlace(QFormLayout& form, const TDatabasePlace& place) {
  for (const auto& [caption, text] : {std::pair(N_("Label:"), QFileInfo(place.Label).fileName()),
                                      {N_("Server:"), place.Server},
                                      {N_("Database:"), place.Database}})
    if (!text.isEmpty()) form.addRow(Tr(caption), Shown(text));
}

bool IsAccepted(QDialog& dialog, QFormLayout& form, QDialogButtonBox& buttons) {
  QObject::connect(&buttons, &QDialogButtonBox::accepted, &dialog, &QDialog::accept);
  QObject::connect(&buttons, &QDialogButtonBox::rejected, &dialog, &QDialog::reject);
  form.addRow(&buttons);
  if (QPushButton* const no = buttons.button(No)) {
    no->setDefault(true);
    no->setFocus();
  }
  // The size hint does not know how the texts wrap.
  dialog.resize(kDialogWidth, form.totalHeightForWidth(kDialogWidth));
  // The caller may be showing the wait cursor.
  QGuiApplication::setOverrideCursor(Qt::ArrowCursor);
  const base::ScopeGuard restoreCursor(&QGuiApplication::restoreOverrideCursor);
  return dialog.exec() == QDialog::Accepted;
}

std::optional<TLogin> ShowLoginDialog(const TDatabasePlace& place, const TLogin& proposal) {
  QDialog dialog(QApplication::activeWindow());
  dialog.setWindowTitle(Tr("Database login"));
  auto* const user = new QLineEdit(proposal.User);
  auto* const password = new QLineEdit(proposal.Password);
  password->setEchoMode(QLineEdit::Password);

  auto* const form = new QFormLayout(&dialog);
  AddPlace(*form, place);
  form->addRow(Tr("&User name:"), user);
  form->addRow(Tr("&Password:"), password);
  (proposal.User.isEmpty() ? user : password)->setFocus();
  if (!IsAccepted(dialog, *form, *new QDialogButtonBox(Ok | Cancel))) return std::nullopt;
  return TLogin{user->text(), password->text()};
}

bool ShowReachDialog(const TDatabasePlace& place) {
  QDialog dialog(QApplication::activeWindow());
  dialog.setWindowTitle(Tr("Database connection"));
  auto* const form = new QFormLayout(&dialog);
  form->addRow(
      Shown(Tr("This label wants to read from a database. Its queries can also send data from this "
               "computer there. Do you know this server, and may the label reach it?")));
  AddPlace(*form, place);
  return IsAccepted(dialog, *form, *new QDialogButtonBox(Yes | No));
}

}  // namespace

void SetLoginHandler(TLoginHandler handler) {
  loginHandler = std::move(handler);
}

std::optional<TLogin> AskLogin(const TDatabasePlace& place, const TLogin& proposal) {
  return loginHandler ? loginHandler(place, proposal) : proposal;
}

void UseLoginDialogs() {
  SetLoginHandler(ShowLoginDialog);
  SetReachHandler(ShowReachDialog);
}

}  // namespace orv
