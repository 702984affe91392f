// An e-mail that is not sent yet, as the file that mail programs open for sending.
#pragma once

#include <QByteArray>
#include <QStringList>

namespace orv {

struct TMailDraft {
  QString Recipient;
  QString Subject;
  QString HtmlBody;
  QStringList Attachments;  // file names including their folders

  // The content of an ".eml" file. Throws std::system_error when an attachment cannot be read.
  QByteArray ToEml() const;
};

// Replaces the template's tags <#NAME> and <#SUPPORT_MEMO> by these plain texts, and drops others.
QString FillMailTemplate(const QString& html, const QString& name, const QString& message);

}  // namespace orv
