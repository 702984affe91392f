#include "plugins/designer/window/close_dialog.h"

#include <QCommandLinkButton>
#include <QDialog>
#include <QFileInfo>
#include <QLabel>
#include <QStyle>
#include <QVBoxLayout>
#include <ranges>

#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "model/document/widgets/counter.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/look/icons.h"
#include "plugins/designer/base/section_title.h"

namespace orv {
namespace {

// Returns whether the next job would print old numbers again if the label is not saved.
bool LosesCounts(TzelDocument& document) {
  return document.HasFile() &&
         std::ranges::any_of(document.ObjectsDB().WidgetList().GetCounterList(),
                             std::mem_fn(&TzelCounter::HasUnsavedValue));
}

}  // namespace

bool HasChangesToSave(TzelDocument& document) {
  // A sample may be read-only too, but can be saved under another name. So can a label whose
  // numbers must not come again.
  return document.IsModified() &&
         (!document.IsReadOnly() || document.IsSample() || LosesCounts(document));
}

TCloseAnswer AskToSave(QWidget& parent, TzelDocument& document,
                       const std::vector<TzelDocument*>& others) {
  const QString fileName = document.GetFilename();
  const bool losesCounts = LosesCounts(document);
  QStringList othersThatLoseCounts;
  for (TzelDocument* const other : others)
    if (HasChangesToSave(*other) && LosesCounts(*other))
      othersThatLoseCounts += QFileInfo(other->GetFilename()).fileName();
  QDialog dialog(&parent);
  dialog.setObjectName("tdConfirm");
  dialog.setWindowTitle(Tr("Close layout(s)"));
  auto* const icon = new QLabel;
  const bool isWarning = losesCounts || !othersThatLoseCounts.empty();
  const auto kind = isWarning ? QStyle::SP_MessageBoxWarning : QStyle::SP_MessageBoxInformation;
  icon->setPixmap(dialog.style()->standardIcon(kind).pixmap(32));
  auto* const row = new QHBoxLayout(&dialog);
  auto* const column = new QVBoxLayout;
  row->setSizeConstraint(QLayout::SetFixedSize);
  row->addWidget(icon, 0, Qt::AlignTop);
  row->addLayout(column);

  QLabel* const title = NewSectionTitle(N_("Document was modified. Do you want to save it?"));
  column->addWidget(title);
  const auto addText = [&](const QString& text) {
    QLabel* const label = NewWrappedLabel(text);
    label->setContentsMargins(4, 0, 4, 8);
    column->addWidget(label);
  };
  addText(
      QString::asprintf(gettext("Choose what you want to do with %s"), qUtf8Printable(fileName)));
  if (losesCounts)
    addText(
        Tr("The label's counters have moved on since it was last saved. Unless you save it, "
           "the next job prints the old numbers again."));
  if (!othersThatLoseCounts.empty()) {
    constexpr int kMostLines = 8;
    const int width = title->sizeHint().width() - 8;  // without the margins
    QString text =
        Tr("If you close all without saving, these labels print their old numbers again:");
    for (const QString& name : othersThatLoseCounts | std::views::take(kMostLines))
      text += u'\n' + dialog.fontMetrics().elidedText(name, Qt::ElideMiddle, width);
    if (othersThatLoseCounts.size() > kMostLines) text += QStringLiteral("\n…");
    addText(text);
  }

  using enum TCloseAnswer;
  const auto offer = [&](TCloseAnswer answer, const char* iconName, const QString& caption,
                         const QString& note) {
    auto* const button = new QCommandLinkButton(caption, note);
    button->setIcon(Icon(iconName));
    button->setDefault(answer == Yes);
    QObject::connect(button, &QAbstractButton::clicked, &dialog,
                     [&dialog, answer] { dialog.done(static_cast<int>(answer)); });
    column->addWidget(button);
  };
  const QByteArray name = TzelUtils::DoubleAmpersand(QFileInfo(fileName).fileName()).toUtf8();
  offer(Yes, "document-save", Tr("&Yes"),
        QString::asprintf(gettext("Save current layout (%s)"), name.constData()));
  offer(No, "document-close", Tr("&No"),
        QString::asprintf(gettext("Don't save layout (%s)"), name.constData()));
  if (!others.empty())
    offer(NoToAll, "edit-delete", Tr("N&o to All"), Tr("Close all without saving anything"));
  offer(Cancel, "dialog-cancel", Tr("Cancel"), Tr("Don't close anything"));
  return static_cast<TCloseAnswer>(dialog.exec());
}

}  // namespace orv
