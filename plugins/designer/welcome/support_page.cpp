#include "plugins/designer/welcome/support_page.h"

#include <QBoxLayout>
#include <QCommandLinkButton>
#include <QDesktopServices>
#include <QFile>
#include <QLabel>
#include <QToolButton>
#include <QUrl>

#include "common/computer/system_folders.h"
#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/base/section_title.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Returns the address of a web page. Links with another scheme are not allowed, because they could
// start a program.
QString WebAddress(const QString& homepage) {
  const bool hasScheme = homepage.startsWith(u"http://"_s) || homepage.startsWith(u"https://"_s);
  return hasScheme ? homepage : u"https://"_s + homepage;
}

}  // namespace

TSupportPage::TSupportPage(QWidget* parent) : QWidget(parent) {
  auto* const columns = new QHBoxLayout(this);
  columns->setContentsMargins({});
  columns->setSpacing(48);
  auto* const maker = new QVBoxLayout;
  auto* const reseller = new QVBoxLayout;
  for (QVBoxLayout* const column : {maker, reseller}) {
    column->setSpacing(6);
    columns->addLayout(column, 1);
  }
  AddMaker(*maker);
  const QString file = TzelSystemFolders().GetZelCommonIniFilePath() + u"Reseller.ini"_s;
  if (QFile::exists(file)) AddReseller(*reseller, TzelIniFile(file));
  maker->addStretch();
  reseller->addStretch();
}

void TSupportPage::AddMaker(QBoxLayout& column) {
  column.addWidget(NewSectionTitle(N_("Support")));
  QLabel* const advice = NewWrappedLabel();
  advice->setContentsMargins(4, 0, 4, 8);
  SetText(*advice,
          N_("Do you have a question, or does a label not print as it should? Tell us what "
             "you did and what happened, and which printer or laser you use."));
  column.addWidget(advice);
  auto* const mail = new QCommandLinkButton;
  mail->setIcon(Icon("mail-message"));
  SetText(*mail, N_("Write to the support"));
  SetText(*mail, N_("Prepares an e-mail to our support team."), "description");
  connect(mail, &QAbstractButton::clicked, this, &TSupportPage::SupportMailRequested);
  column.addWidget(mail);
}

void TSupportPage::AddReseller(QBoxLayout& column, const TzelIniFile& file) {
  const auto read = [&](const char* key) {
    return file.ReadString(u"Reseller"_s, QString::fromLatin1(key));
  };
  column.addWidget(NewSectionTitle(N_("Your reseller")));
  QStringList address{read("Company"), read("Address1"), read("Address2"),
                      (read("Zip") + u' ' + read("City")).trimmed(), read("Country")};
  address.removeAll(QString());
  QLabel* const label = NewWrappedLabel();
  label->setContentsMargins(4, 0, 4, 8);
  label->setText(address.join(u'\n'));
  column.addWidget(label);
  AddContact(column, "user-identity", read("Contact"));
  AddContact(column, "call-start", read("Phone"));
  AddContact(column, "mail-message", read("Email"), u"mailto:"_s + read("Email"));
  AddContact(column, "globe", read("Homepage"), WebAddress(read("Homepage")));
}

void TSupportPage::AddContact(QBoxLayout& column, const char* icon, const QString& text,
                              const QString& link) {
  if (text.isEmpty()) return;
  auto* const button = new QToolButton;
  button->setAutoRaise(true);
  button->setIcon(Icon(icon));
  SetHint(*button, N_("Write to the support"), "");
  connect(button, &QToolButton::clicked, this, &TSupportPage::SupportMailRequested);
  QLabel* const label = NewWrappedLabel();
  label->setText(text);
  if (!link.isEmpty()) {
    label->setTextFormat(Qt::RichText);
    label->setText(u"<a href='#'>%1</a>"_s.arg(text.toHtmlEscaped()));
    connect(label, &QLabel::linkActivated, this, [link] { QDesktopServices::openUrl(QUrl(link)); });
  }
  auto* const row = new QHBoxLayout;
  row->addWidget(button);
  row->addWidget(label, 1);
  column.addLayout(row);
}

}  // namespace orv
