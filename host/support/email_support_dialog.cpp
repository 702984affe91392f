#include "host/support/email_support_dialog.h"

#include <QCheckBox>
#include <QDateTime>
#include <QDialogButtonBox>
#include <QFontDatabase>
#include <QLabel>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QSplitter>

#include "base/installed_folder.h"
#include "base/safe_file.h"
#include "common/app_name.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "host/about/support_file.h"
#include "host/controls/kept_dialog.h"
#include "host/controls/layouts.h"
#include "host/support/attachment_list.h"
#include "host/support/desktop_programs.h"
#include "host/support/mail_draft.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Translators may set another mailbox and template for their language.
constexpr const char* kSupportMailbox = N_("support@orv.example");
constexpr const char* kTemplateName = N_("template_en");

QLabel* NewRequiredLabel(const char* caption, QWidget* field) {
  QLabel* const label = NewPlainLabel();
  label->setBuddy(field);
  KeepTranslated(*label, "text", [label, caption] { label->setText(Tr(caption) + u'*'); });
  return label;
}

QVBoxLayout& AddSide(QSplitter& splitter) {
  auto* const side = new QWidget;
  splitter.addWidget(side);
  auto* const column = new QVBoxLayout(side);
  column->setContentsMargins({});
  return *column;
}

class TfrmEmailSupport : public TzelOKCancelForm {
 public:
  TfrmEmailSupport(QWidget& owner, const TzelPfPluginManager& manager);

  TModalResult Compose();

 private:
  void EnableOK();
  TMailDraft MakeDraft() const;
  bool OnOKButtonClick() override;

  const TzelPfPluginManager& FPluginsManager;
  QLineEdit* FName = new QLineEdit;
  QPlainTextEdit* FMessage = new QPlainTextEdit;
  TAttachmentList* FAttachments = new TAttachmentList;
  QCheckBox* FAddComputerInfo = new QCheckBox;
};

TfrmEmailSupport::TfrmEmailSupport(QWidget& owner, const TzelPfPluginManager& manager)
    : TzelOKCancelForm("frmEmailSupport", N_("Send an email to support"), &owner),
      FPluginsManager(manager) {
  resize(720, 440);
  auto& nameRow = AddLayout<QHBoxLayout>(Content());
  nameRow.addWidget(NewRequiredLabel(N_("Your name"), FName));
  nameRow.addWidget(FName);

  auto* const splitter = new QSplitter;
  Content().addWidget(splitter, 1);
  QVBoxLayout& left = AddSide(*splitter);
  left.addWidget(NewRequiredLabel(N_("Write your message here"), FMessage));
  left.addWidget(FMessage);
  FMessage->setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
  FMessage->setTabChangesFocus(true);
  QVBoxLayout& right = AddSide(*splitter);
  right.addWidget(NewLabel(N_("Attachments")));
  right.addWidget(FAttachments, 1);
  right.addWidget(FAddComputerInfo);
  SetText(*FAddComputerInfo, N_("Add my computer info"));
  splitter->setChildrenCollapsible(false);
  splitter->setSizes({2000, 1200});

  QLabel* const note = NewPlainLabel();
  KeepTranslated(*note, "text", [note] { note->setText(u"* "_s + Tr("Required fields")); });
  Content().addWidget(note);
  connect(FName, &QLineEdit::textChanged, this, &TfrmEmailSupport::EnableOK);
  connect(FMessage, &QPlainTextEdit::textChanged, this, &TfrmEmailSupport::EnableOK);
}

TModalResult TfrmEmailSupport::Compose() {
  if (!isVisible()) {
    FAttachments->Clear();
    FMessage->clear();
    FMessage->setFocus();
    EnableOK();
  }
  return ShowModal();
}

void TfrmEmailSupport::EnableOK() {
  Buttons()
      .button(QDialogButtonBox::Ok)
      ->setEnabled(!FName->text().isEmpty() && !FMessage->document()->isEmpty());
}

TMailDraft TfrmEmailSupport::MakeDraft() const {
  const QString product = TzelUtils::GetAppCommercialName(u"ORV"_s, true);
  const std::string html =
      base::ReadWholeFile(base::InstalledFolder() / HostPath(Tr(kTemplateName) + u".htm"_s));
  TMailDraft draft{
      Tr(kSupportMailbox),
      QString::asprintf(gettext("Support request for %s"), qUtf8Printable(product)),
      FillMailTemplate(QString::fromStdString(html), FName->text(), FMessage->toPlainText()),
      FAttachments->TickedFiles()};
  if (FAddComputerInfo->isChecked()) {
    draft.Attachments += TzelSystemFolders().GetZelUserIniFilePath() + u"PC_config.xml"_s;
    TzelHostAppSupport::SaveSupportFile(draft.Attachments.last(), FPluginsManager);
  }
  return draft;
}

bool TfrmEmailSupport::OnOKButtonClick() {
  const QString fileName =
      TzelSystemFolders().GetZelUserIniFilePath() +
      QDateTime::currentDateTime().toString(u"'Support_'yyyyMMdd_HHmmss'.eml'");
  base::WriteFileSafely(HostPath(fileName), MakeDraft().ToEml().toStdString());
  if (!OpenOnDesktop(QUrl::fromLocalFile(fileName), "message/rfc822")) {
    ShowTaskDialog(this, {.Title = windowTitle(),
                          .Content = QString::asprintf(
                              gettext("No mail program could be opened. Your message has not been "
                                      "sent yet; it is saved in this file:\r\n%s"),
                              qUtf8Printable(fileName))});
  }
  return true;
}

}  // namespace

TModalResult ShowEmailSupport(QWidget& owner, const TzelPfPluginManager& pluginsManager) {
  return KeptDialog<TfrmEmailSupport>(owner, pluginsManager).Compose();
}

}  // namespace orv
