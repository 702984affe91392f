#include "model/devices/web/params_list.h"

#include <QRegularExpression>
#include <algorithm>

#include "base/little_endian.h"
#include "base/text.h"
#include "common/text/translate.h"
#include "model/base/errors.h"

namespace orv {
namespace {

// The format of a list of lines with their kinds. It begins with this marker and the number of
// lines, followed by the kind of each line and the text.
constexpr uint32_t kMarker = 0x12345678;
constexpr qsizetype kNumberSize = sizeof(uint32_t);
constexpr qsizetype kHeaderSize = 2 * kNumberSize;

[[noreturn]] void FailOnStream() {
  throw EzelException(Tr("Invalid configuration stream"));
}

void AppendNumber(QByteArray& bytes, uint32_t number) {
  bytes.resize(bytes.size() + kNumberSize);
  base::StoreLe<uint32_t>(bytes.end() - kNumberSize, number);
}

// Escapes the characters that the system code page lacks. In JSON they only occur in strings, where
// the escape sequence has the same meaning.
QString WithJsonEscapes(const QString& text) {
  const auto& known = base::CodePageTable(base::kAnsiCodePage);
  QString escaped;
  for (const QChar c : text) {
    if (std::ranges::find(known, c.unicode()) != known.end())
      escaped += c;
    else
      escaped += QString::asprintf("\\u%04x", c.unicode());
  }
  return escaped;
}

std::vector<TAdditionnalParamsList::TLine> LinesOf(QByteArrayView bytes) {
  static const QRegularExpression kLineEnd(QStringLiteral("\r\n|\r|\n"));
  const std::string_view stored(bytes.data(), bytes.size());
  QStringList texts = QString::fromStdU16String(base::DecodeBytes(stored)).split(kLineEnd);
  if (texts.last().isEmpty()) texts.removeLast();
  std::vector<TAdditionnalParamsList::TLine> lines;
  for (const QString& text : std::as_const(texts)) lines.push_back({text});
  return lines;
}

}  // namespace

QString TAdditionnalParamsList::Text() const {
  QString text;
  for (const TLine& line : Lines) text += line.Text + QStringLiteral("\r\n");
  return text;
}

QString TAdditionnalParamsList::Value(const QString& name) const {
  const QString start = name + u'=';
  for (const TLine& line : Lines)
    if (line.Text.startsWith(start, Qt::CaseInsensitive)) return line.Text.mid(start.size());
  return {};
}

void TAdditionnalParamsList::Sort() {
  const auto before = [](const QString& a, const QString& b) {
    return a.compare(b, Qt::CaseInsensitive) < 0;
  };
  std::ranges::stable_sort(Lines, before, &TLine::Text);
}

QByteArray TAdditionnalParamsList::SaveToStream() const {
  QByteArray bytes;
  if (SaveObjects) {
    AppendNumber(bytes, kMarker);
    AppendNumber(bytes, static_cast<uint32_t>(Lines.size()));
    for (const TLine& line : Lines) AppendNumber(bytes, static_cast<uint32_t>(line.Kind));
  }
  const QString text = SaveObjects ? Text() : WithJsonEscapes(Text());
  return bytes + QByteArray::fromStdString(base::EncodeBytes(text.toStdU16String()));
}

TAdditionnalParamsList TAdditionnalParamsList::LoadFromStream(QByteArrayView bytes) {
  if (bytes.size() < kNumberSize || base::LoadLe<uint32_t>(bytes.data()) != kMarker)
    return {LinesOf(bytes)};
  if (bytes.size() < kHeaderSize) FailOnStream();
  const qsizetype count = base::LoadLe<int32_t>(bytes.data() + kNumberSize);
  const QByteArrayView kinds = bytes.sliced(kHeaderSize);
  if (count < 0 || count > kinds.size() / kNumberSize) FailOnStream();

  TAdditionnalParamsList list{LinesOf(kinds.sliced(count * kNumberSize)), true};
  if (std::ssize(list.Lines) != count) FailOnStream();
  for (qsizetype i = 0; i < count; ++i)
    list.Lines[i].Kind =
        TzelPrinterConfigurationParameter{base::LoadLe<uint32_t>(kinds.data() + i * kNumberSize)};
  list.Sort();
  return list;
}

}  // namespace orv
