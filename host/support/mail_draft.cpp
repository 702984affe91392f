#include "host/support/mail_draft.h"

#include <QDateTime>
#include <QFileInfo>
#include <QMimeDatabase>
#include <QRegularExpression>
#include <QUrl>

#include "base/safe_file.h"
#include "common/files/host_path.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// The boundary begins with dashes in the mail. No line of base64 does, so it cannot occur in a
// part.
const QByteArray kBoundary = "=_orvlabel_part"_ba;

// Encodes a header's text by RFC 2047, in words short enough for a line.
QByteArray HeaderText(const QString& text) {
  if (std::ranges::all_of(text, [](QChar c) { return c >= u' ' && c <= u'~'; }))
    return text.toLatin1();
  constexpr qsizetype kCharactersInWord = 11;
  const std::u32string characters = text.toStdU32String();
  QByteArrayList words;
  for (size_t i = 0; i < characters.size(); i += kCharactersInWord) {
    const QString word = QString::fromStdU32String(characters.substr(i, kCharactersInWord));
    words += "=?UTF-8?B?" + word.toUtf8().toBase64() + "?=";
  }
  return words.join("\r\n ");
}

QByteArray Part(const QByteArray& headers, const QByteArray& content) {
  constexpr qsizetype kLineLength = 76;
  QByteArray part =
      "--" + kBoundary + "\r\n" + headers + "Content-Transfer-Encoding: base64\r\n\r\n";
  const QByteArray encoded = content.toBase64();
  for (qsizetype i = 0; i < encoded.size(); i += kLineLength)
    part += encoded.mid(i, kLineLength) + "\r\n";
  return part;
}

QByteArray Attachment(const QString& fileName) {
  QByteArray type = QMimeDatabase().mimeTypeForFile(fileName).name().toLatin1();
  // Mail standards do not allow encoding parts of these types.
  if (type.startsWith("message/") || type.startsWith("multipart/"))
    type = "application/octet-stream";
  const QByteArray name = QUrl::toPercentEncoding(QFileInfo(fileName).fileName());
  return Part("Content-Type: " + type +
                  "\r\nContent-Disposition: attachment;\r\n filename*=UTF-8''" + name + "\r\n",
              QByteArray::fromStdString(base::ReadWholeFile(HostPath(fileName))));
}

QString AsHtml(const QString& text) {
  return text.toHtmlEscaped().remove(u'\r').replace(u'\n', u"<br>\n"_s);
}

}  // namespace

QByteArray TMailDraft::ToEml() const {
  QByteArray eml =
      "To: " + HeaderText(Recipient) + "\r\nSubject: " + HeaderText(Subject) +
      "\r\nDate: " + QDateTime::currentDateTime().toString(Qt::RFC2822Date).toLatin1() +
      "\r\nX-Unsent: 1\r\nMIME-Version: 1.0\r\n"
      "Content-Type: multipart/mixed; boundary=\"" +
      kBoundary + "\"\r\n\r\n";
  eml += Part("Content-Type: text/html; charset=UTF-8\r\n", HtmlBody.toUtf8());
  for (const QString& fileName : Attachments) eml += Attachment(fileName);
  return eml + "--" + kBoundary + "--\r\n";
}

QString FillMailTemplate(const QString& html, const QString& name, const QString& message) {
  static const QRegularExpression kTag(uR"(<#(\w+)[^>]*>)"_s);
  QString filled;
  qsizetype done = 0;
  for (const QRegularExpressionMatch& tag : kTag.globalMatch(html)) {
    filled += html.mid(done, tag.capturedStart() - done);
    const QString tagName = tag.captured(1).toUpper();
    if (tagName == u"NAME") filled += AsHtml(name);
    if (tagName == u"SUPPORT_MEMO") filled += AsHtml(message);
    done = tag.capturedEnd();
  }
  return filled + html.mid(done);
}

}  // namespace orv
