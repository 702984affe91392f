#include "plugins/tools/grid_layout_manager/editor/program_parts.h"

#include "common/files/text_encoding.h"
#include "packages/aux/stream_parser/quillan_parser.h"

namespace orv::layouts {
namespace {

constexpr char kLineBreak[] = "\r\n";

TTextEncoding EncodingOf(TQuillanStreamCharSet charSet) {
  using enum TTextEncoding::TKind;
  constexpr TTextEncoding::TKind kKinds[] = {Ansi, Utf16LittleEndian, Utf16BigEndian, Utf8};
  return {kKinds[static_cast<int>(charSet)]};
}

// Returns a download with its command. The block may begin with the last byte of the previous line.
// The command is converted to UTF-8 like the other lines, so that the file name in it still matches
// theirs.
QByteArray DownloadOf(const QByteArray& block, const TQuillanParser& parser) {
  const TTextEncoding encoding = EncodingOf(parser.QuillanStreamCharset);
  const qsizetype command = block.indexOf(EncodeText("d", encoding));
  const qsizetype frame = block.indexOf(kEscape, command);
  const qsizetype data = frame < 0 ? block.size() : frame;
  return DecodeText(block.mid(command, data - command), encoding).toUtf8() + block.mid(data) +
         parser.DownloadTerminator() + kLineBreak;
}

QByteArray TextOf(const QStringList& lines) {
  return lines.isEmpty() ? QByteArray() : lines.join(kLineBreak).toUtf8() + kLineBreak;
}

}  // namespace

TProgramParts SplitProgram(QByteArray program) {
  // The parser would read the byte order mark as the command of the first line.
  if (constexpr QByteArrayView kUtf8Mark = "\xEF\xBB\xBF"; program.startsWith(kUtf8Mark))
    program.remove(0, kUtf8Mark.size());

  TProgramParts parts;
  TQuillanParser parser;
  parser.BinaryPassThrough = true;
  parser.OnLineFound = parser.OnCommentFound = [&](const QString& line) {
    (parser.QuillanSection() == TQuillanSection::qlHeader ? parts.Header : parts.Layout) += line;
  };
  parser.OnRuvoFound = [&](const QStringList& code) {
    parts.Layout << "<RUVO>" << code << "</RUVO>";
  };
  parser.OnBinDataFound = [&](const QString&, const QString&, const QByteArray& block) {
    parts.Binary += DownloadOf(block, parser);
  };
  parser.OnSkipped = [&](QByteArrayView skipped) {
    const QByteArray bytes = skipped.toByteArray();
    const QString text = DecodeText(bytes, EncodingOf(parser.QuillanStreamCharset));
    if (text.startsWith(u'<'))
      parts.Layout += text.trimmed();
    else
      (text.startsWith(u'd') ? parts.Rest : parts.Binary) += bytes;
  };
  parser.SetInputStream(std::move(program));
  parser.StartConvertion();
  return parts;
}

QByteArray JoinProgram(const TProgramParts& parts) {
  return TextOf(parts.Header) + parts.Binary + TextOf(parts.Layout) + parts.Rest;
}

}  // namespace orv::layouts
