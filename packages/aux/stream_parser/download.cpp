#include "packages/aux/stream_parser/download.h"

#include "base/ascii.h"
#include "common/files/ql_bin_stream.h"

namespace orv {
namespace {

using enum TQuillanDownloadMethod;

constexpr QByteArrayView kShortEnd = "\x1B.";
constexpr QByteArrayView kLongEnd =
    "\x1B"
    "end-of-data";
constexpr int kTypeLength = 3;

bool IsDigitOrCapital(char16_t unit) {
  return base::IsDigit(unit) || base::IsUpper(unit);
}

bool IsBlank(char16_t unit) {
  return unit == u' ' || IsLineBreak(unit);
}

QString ReadUpTo(TProgramReader& reader, char16_t stop) {
  const qsizetype start = reader.Position();
  reader.SkipWhile([stop](char16_t unit) { return unit != stop && !IsLineBreak(unit); });
  return reader.Decode(reader.Bytes().sliced(start, reader.Position() - start));
}

void DelimitHexadecimal(TProgramReader& reader, TDownload& download) {
  download.IsHexadecimal = true;
  reader.SkipWhile(std::not_fn(IsDigitOrCapital));
  download.DataStart = reader.Position();
  while (IsDigitOrCapital(reader.PeekUnit())) {
    reader.SkipWhile(IsDigitOrCapital);
    download.End = download.DataEnd = reader.Position();
    reader.SkipWhile(IsBlank);
  }
  download.IsComplete = !reader.AtEnd();
}

// Finds the end of the data. An ESC that does not begin an end mark is a part of the data, and so
// is the byte behind it.
qsizetype FindTerminator(QByteArrayView bytes, qsizetype from) {
  for (qsizetype at = bytes.indexOf(kEscape, from); at >= 0; at = bytes.indexOf(kEscape, at + 2)) {
    const QByteArrayView rest = bytes.sliced(at);
    if (rest.startsWith(kShortEnd) || rest.startsWith(kLongEnd)) return at;
  }
  return -1;
}

}  // namespace

std::optional<TDownload> TDownloadFinder::Find(TProgramReader reader, bool wantsFrame) {
  const QString command = ReadUpTo(reader, u';');
  if (reader.ReadUnit() != u';') return std::nullopt;
  TDownload download{.Type = command.mid(1).right(kTypeLength), .Name = ReadUpTo(reader, u'[')};
  if (reader.PeekUnit() == u'[') ReadUpTo(reader, u']');

  TProgramReader ahead = reader;
  ahead.SkipWhile([](char16_t unit) { return unit == u']' || IsBlank(unit); });
  if (download.Type == u"ASC" && !(wantsFrame && ahead.PeekUnit() == kEscape))
    DelimitHexadecimal(reader, download);
  else
    DelimitBinary(reader.Bytes(), reader.Position(), download);
  return download;
}

void TDownloadFinder::DelimitBinary(QByteArrayView bytes, qsizetype from, TDownload& download) {
  qsizetype start = bytes.indexOf(kEscape, from);
  if (start < 0) return;
  const bool isVerbatim = bytes.sliced(++start).startsWith(':');
  while (start < bytes.size() && (bytes[start] == '.' || bytes[start] == ':')) ++start;

  // Unencoded data can contain ESC "." anywhere, so the long end mark is searched first.
  qsizetype end = -1;
  if (isVerbatim && !FHasNoEndOfData) {
    end = bytes.indexOf(kLongEnd, start);
    FHasNoEndOfData = end < 0;
  }
  if (end < 0) end = isVerbatim ? bytes.indexOf(kShortEnd, start) : FindTerminator(bytes, start);
  if (end < 0) return;

  const bool isShort = bytes.sliced(end).startsWith(kShortEnd);
  download.DataStart = start;
  download.DataEnd = end;
  download.End = end + (isShort ? kShortEnd : kLongEnd).size();
  download.IsComplete = true;
  download.HasDoubledEscapes = isShort && !isVerbatim;
  download.Method = isShort ? qldmESCESC : qldmESCEndOfData;
}

QByteArray DataOf(const TDownload& download, const TProgramReader& reader) {
  const QByteArrayView data =
      reader.Bytes().sliced(download.DataStart, download.DataEnd - download.DataStart);
  if (download.IsHexadecimal) return reader.Decode(data).toLatin1();
  if (!download.HasDoubledEscapes) return data.toByteArray();
  TQLBinStream joined;
  joined.SetCopyFromBehavior(TqlsCopyFromBehavior::qlsSourceHasDoubleESC);
  joined.Write(data.data(), data.size());
  return joined.Memory();
}

}  // namespace orv
