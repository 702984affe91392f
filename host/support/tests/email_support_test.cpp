#include <QDialogButtonBox>
#include <QLocale>
#include <QPlainTextEdit>
#include <QProcess>
#include <QPushButton>
#include <QScopeGuard>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/dialog_driver.h"
#include "host/support/attachment_list.h"
#include "host/support/email_support_dialog.h"
#include "host/support/mail_draft.h"
#include "packages/framework/plugins/plugin_manager.h"

namespace orv {
namespace {

using ::testing::HasSubstr;

// Reads a mail with Python's mail library.
std::string ReadMail(const QString& fileName) {
  QProcess reader;
  reader.start("/usr/bin/python3", {"-X", "utf8", "-c", R"(
import email, email.policy, sys
mail = email.message_from_binary_file(open(sys.argv[1], 'rb'), policy=email.policy.strict)
print(mail['To'], mail['Subject'], mail.get_body(('html',)).get_content(), sep='|')
print([(part.get_filename(), part.get_payload(decode=True)[:5]) for part in mail.iter_attachments()])
)",
                                    fileName});
  reader.waitForFinished();
  return (reader.readAllStandardOutput() + reader.readAllStandardError()).toStdString();
}

TEST(EmailSupport, TellsFileSizes) {
  EXPECT_EQ(FileSizeText(1000), "1000 Bytes");
  EXPECT_EQ(FileSizeText(1536), "1 KB");
  EXPECT_EQ(FileSizeText(3 << 20), QLocale().toString(3.0, 'f', 2) + " MB");
}

TEST(EmailSupport, ASubjectCannotAddHeaders) {
  const base::testing::TemporaryFolder folder;
  const QString subject = "Größe 🙂 of a long subject\r\nTo: other@orv.example";
  const QByteArray eml = TMailDraft{"a@orv.example", subject, "x"}.ToEml();
  base::WriteFileSafely(folder / "a.eml", eml.toStdString());
  EXPECT_FALSE(eml.contains("\nTo:"));
  EXPECT_THAT(ReadMail(FromHostPath(folder / "a.eml")),
              HasSubstr("a@orv.example|Größe 🙂 of a long subject"));
}

TEST(EmailSupport, WithoutAMailProgramItTellsWhereTheDraftLies) {
  const base::testing::TemporaryRoot root;
  const auto restore = qScopeGuard([path = qgetenv("PATH")] { qputenv("PATH", path); });
  qputenv("PATH", root.Path().c_str());
  const TzelPfPluginManager manager;
  QWidget owner;
  QString message;
  UseDialog([&] { ShowEmailSupport(owner, manager); },
            [&](QDialog& dialog) {
              QPushButton& ok =
                  *dialog.findChild<QDialogButtonBox*>()->button(QDialogButtonBox::Ok);
              dialog.findChild<QPlainTextEdit*>()->setPlainText("<b>a & b</b>\n<#NAME>");
              EXPECT_FALSE(ok.isEnabled());
              dialog.findChild<QLineEdit*>()->setText("Jörg <j>");
              auto& files = *dialog.findChild<QTreeWidget*>();
              for (const char* const name : {"left out.txt", "größe \"1\".zel"}) {
                base::WriteFileSafely(root / name, "label");
                dynamic_cast<TAttachmentList&>(*files.parent()).Add(FromHostPath(root / name));
              }
              files.topLevelItem(0)->setCheckState(0, Qt::Unchecked);
              Click(dialog, "Add my computer info");
              message = MessageOf([&] { ok.click(); });
            });
  const std::string mail = ReadMail(message.section('\n', -1));
  EXPECT_THAT(mail, HasSubstr("support@orv.example|Support request for Orvlabel Q4|"));
  EXPECT_THAT(mail, HasSubstr("&lt;b&gt;a &amp; b&lt;/b&gt;<br>\n&lt;#NAME&gt;"));
  EXPECT_THAT(mail, HasSubstr("Jörg &lt;j&gt;"));
  EXPECT_THAT(mail, HasSubstr(R"([('größe "1".zel', b'label'), ('PC_config.xml', b'<?xml')])"));

  UseDialog([&] { ShowEmailSupport(owner, manager); },
            [](QDialog& dialog) {
              EXPECT_EQ(dialog.findChild<QPlainTextEdit*>()->toPlainText(), "");
              EXPECT_EQ(dialog.findChild<QTreeWidget*>()->topLevelItemCount(), 0);
            });
}

}  // namespace
}  // namespace orv
