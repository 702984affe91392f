#include "packages/aux/stream_parser/quillan_parser.h"

#include "common/files/ini_file.h"

namespace orv {
namespace {

using enum TQuillanSection;
using enum TQuillanStreamCharSet;

// Removes blanks and control characters at the end of the text.
QString TrimmedRight(QString text) {
  qsizetype size = text.size();
  while (size > 0 && text.at(size - 1) <= u' ') --size;
  text.truncate(size);
  return text;
}

QString Trimmed(QString text) {
  text = TrimmedRight(std::move(text));
  const auto first = std::find_if(text.cbegin(), text.cend(), [](QChar c) { return c > u' '; });
  return first == text.cbegin() ? text : text.sliced(first - text.cbegin());
}

// Returns whether the texts of the program are valid UTF-8. Downloads and escape blocks contain
// binary data, so they are skipped.
bool IsUtf8(QByteArrayView program) {
  if (program.isValidUtf8()) return true;
  TProgramReader reader(program, csAnsi);
  TDownloadFinder downloads;
  while (!reader.AtEnd()) {
    if (reader.PeekUnit() == kEscape) {
      reader.SkipEscapeBlock();
    } else if (const auto download =
                   reader.PeekUnit() == u'd' ? downloads.Find(reader, false) : std::nullopt) {
      if (!reader.ReadLineBytes().isValidUtf8()) return false;
      reader.Seek(download->IsComplete ? download->End : program.size());
    } else if (!reader.ReadLineBytes().isValidUtf8()) {
      return false;
    }
  }
  return true;
}

TQuillanStreamCharSet DetectCharSet(QByteArrayView program) {
  if (program.startsWith("\xFF\xFE")) return csUnicode;
  if (program.startsWith("\xFE\xFF")) return csUnicodeBigEndian;
  return program.startsWith("\xEF\xBB\xBF") || IsUtf8(program) ? csUtf8 : csAnsi;
}

// Converts a comment such as "; TYPE: FONT - 1ARIAL.TTF=Arial" to "ARIAL=Arial". The result is
// empty for any other comment.
QString FontFileOf(const QString& comment) {
  constexpr QStringView kType = u"TYPE:";
  constexpr qsizetype kTypeAt = 2;
  if (comment.indexOf(kType) != kTypeAt) return {};
  const QString entry = comment.mid(kTypeAt + kType.size() + 1);
  const qsizetype dash = entry.indexOf(u'-');
  if (dash <= 0 || entry.first(dash - 1).trimmed().compare(u"FONT", Qt::CaseInsensitive) != 0)
    return {};
  const QStringList parts = entry.mid(dash + 2).split(u'=');
  if (parts.size() != 2) return {};
  const QString file = parts[0].mid(1);
  const qsizetype dot = std::max<qsizetype>(file.indexOf(u'.'), 0);
  return file.first(dot).trimmed() + u'=' + parts[1].trimmed();
}

}  // namespace

void TQuillanParser::Init(const TzelIniFile& iniFile) {
  const auto read = [&](const char* section) {
    TAnsiChars characters;
    for (const QString& line : iniFile.ReadSectionValues(QLatin1String(section))) {
      const QString value = line.section(u'=', 1);
      if (!value.isEmpty() && value[0].unicode() < characters.size())
        characters.set(value[0].unicode());
    }
    return characters;
  };
  FPassThroughChars = read("PassThroughCommands");
  FFirstOnlyChars = read("FirstOnlyCommands");
  FReplaceChars = read("ReplaceCommands");
  if (BatchMode) FFirstOnlyChars.reset('S');
}

void TQuillanParser::InitBatch() {
  FPreviousLabelSizeDef.clear();
  FFirstLayoutDefinition = true;
  FLabelSizeCounter = 0;
  FLayoutCounter = 0;
}

void TQuillanParser::SetInputStream(QByteArray program) {
  FInputStream = std::move(program);
  FStart = 0;
  if (!AutoDetectEncoding) return;
  QuillanStreamCharset = DetectCharSet(FInputStream);
  if (QuillanStreamCharset == csUnicode || QuillanStreamCharset == csUnicodeBigEndian) FStart = 2;
}

void TQuillanParser::StartConvertion(const TWait& wait) {
  FFirstLayoutDefinition = !BatchMode || FPreviousLabelSizeDef.isEmpty();
  FLayoutCounter = 0;
  FPrinterFontFiles.Clear();
  FQuillanSection = qlHeader;
  if (OnBeforeJob) OnBeforeJob();

  // An event handler may replace FInputStream.
  const QByteArray program = FInputStream;
  TProgramReader reader(program, QuillanStreamCharset);
  TDownloadFinder downloads;
  reader.Seek(FStart);
  AwaitParts(wait, [&] {
    if (reader.AtEnd()) return false;
    reader.FollowCharSet();
    const char16_t first = reader.PeekCharacter();
    if (!ReadListedCommand(reader, first)) ReadCommand(reader, downloads, first);
    return true;
  });
  if (OnAfterJob) OnAfterJob();
}

void TQuillanParser::Report(QString line) const {
  if (OnLineFound) OnLineFound(Trimmed(std::move(line)));
}

void TQuillanParser::ReportSkipped(const TProgramReader& reader, qsizetype start) const {
  if (OnSkipped) OnSkipped(reader.Bytes().sliced(start, reader.Position() - start));
}

bool TQuillanParser::ReadListedCommand(TProgramReader& reader, char16_t first) {
  const auto isIn = [first](const TAnsiChars& set) { return first < set.size() && set[first]; };
  if (BatchMode && first == u'S') {
    const QString size = reader.ReadLine();
    FFirstLayoutDefinition = std::exchange(FPreviousLabelSizeDef, size) != size;
    if (FFirstLayoutDefinition) ++FLabelSizeCounter;
  } else if (isIn(FFirstOnlyChars)) {
    const QString line = reader.ReadLine();
    if (FFirstLayoutDefinition) Report(line);
  } else if (isIn(FPassThroughChars)) {
    Report(reader.ReadLine());
  } else if (isIn(FReplaceChars)) {
    // The content is the last part of "T:name;parameters;content". Later labels of the same layout
    // only need the content.
    Report(reader.ReadLine().section(u';', FFirstLayoutDefinition ? -2 : -1));
  } else {
    return false;
  }
  return true;
}

void TQuillanParser::ReadCommand(TProgramReader& reader, TDownloadFinder& downloads,
                                 char16_t first) {
  switch (first) {
    case u'\r':
    case u'\n':
      return reader.SkipWhile(IsLineBreak);
    case kEscape: {
      const qsizetype start = reader.Position();
      reader.SkipEscapeBlock();
      return ReportSkipped(reader, start);
    }
    case u';':
      return ReadComment(reader);
    case u'<':
      return ReadRuvo(reader);
    case u'd':
      return ReadDownload(reader, downloads);
    case u'e':
      FQuillanSection = qlHeader;
      break;
    case u'J':
    case u'm':
    case u'r':
      FQuillanSection = qlLayout;
      break;
  }
  QString line = reader.ReadLine();
  if (first == u'm') {
    MeasuringUnit =
        Trimmed(line.mid(1)) == u"i" ? TQuillanMeasuringSet::muInches : TQuillanMeasuringSet::muMM;
  }
  Report(std::move(line));
  if (first == u'A') {
    FFirstLayoutDefinition = false;
    ++FLayoutCounter;
  }
}

void TQuillanParser::ReadComment(TProgramReader& reader) {
  const QString comment = TrimmedRight(reader.ReadLine());
  if (const QString entry = FontFileOf(comment); !entry.isEmpty()) FPrinterFontFiles.Add(entry);
  if (OnCommentFound) OnCommentFound(comment);
}

// Reads a block of code. Other "<" than that of the closing tag belong to the code, as in "IF A <
// B".
void TQuillanParser::ReadRuvo(TProgramReader& reader) {
  constexpr QStringView kOpeningTag = u"<RUVO>";
  FQuillanSection = qlRuvo;
  const qsizetype start = reader.Position();
  QString text = TrimmedRight(reader.ReadLine());
  if (!text.startsWith(kOpeningTag, Qt::CaseInsensitive)) return ReportSkipped(reader, start);
  text.remove(0, kOpeningTag.size());
  QStringList code;
  for (;; text = TrimmedRight(reader.ReadLine())) {
    const qsizetype tag = text.indexOf(u"</RUVO>", 0, Qt::CaseInsensitive);
    if (tag >= 0) text.truncate(tag);
    if (!text.isEmpty()) code += text;
    if (tag >= 0 || reader.AtEnd()) break;
  }
  if (OnRuvoFound) OnRuvoFound(code);
}

void TQuillanParser::ReadDownload(TProgramReader& reader, TDownloadFinder& downloads) {
  const std::optional<TDownload> download = downloads.Find(reader, BinaryPassThrough);
  if (!download) return Report(reader.ReadLine());
  FQuillanSection = qlBin;
  const QByteArrayView program = reader.Bytes();
  if (!download->IsComplete) {
    const qsizetype start = reader.Position();
    reader.Seek(program.size());
    return ReportSkipped(reader, start);
  }
  if (!OnBinDataFound) return reader.Seek(download->DataStart);

  const auto part = [&](qsizetype from, qsizetype to) {
    return program.sliced(from, to - from).toByteArray();
  };
  const QByteArray data = BinaryPassThrough
                              ? part(std::max(reader.Position() - 1, FStart), download->DataEnd)
                              : DataOf(*download, reader);
  FDownloadMethod = download->Method;
  FDownloadTerminator = part(download->DataEnd, download->End);
  reader.Seek(download->End);
  OnBinDataFound(download->Type, download->Name, data);
}

}  // namespace orv
