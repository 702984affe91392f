// Splits a program in the printers' language into command lines, comments, downloads and blocks of
// printer code. It does not interpret the commands, and no input makes it fail. The events run
// inside StartConvertion, and what they throw passes through it.
//
//   TQuillanParser parser;
//   parser.OnLineFound = [](const QString& line) { ... };
//   parser.SetInputStream(file.readAll());
//   parser.StartConvertion();
#pragma once

#include <bitset>
#include <functional>

#include "common/lists/string_list_ex.h"
#include "common/threads/waiter.h"
#include "packages/aux/stream_parser/download.h"
#include "zelbasicxmlmerge_export.h"

namespace orv {

class TzelIniFile;

// The section of the program to which the last recognised command belongs.
enum class TQuillanSection { qlHeader, qlBin, qlLayout, qlRuvo };
enum class TQuillanMeasuringSet { muMM, muInches };

class ZELBASICXMLMERGE_EXPORT TQuillanParser {
 public:
  // Reads three lists of commands, which are identified by their first characters.
  // "PassThroughCommands" are always reported, "FirstOnlyCommands" only for the first label, and
  // "ReplaceCommands" without their beginning. BatchMode must be set before.
  void Init(const TzelIniFile& iniFile);
  // Must be called before the first program of a batch.
  void InitBatch();

  // Sets the program. With AutoDetectEncoding, also sets QuillanStreamCharset, and skips the byte
  // order mark of UTF-16.
  void SetInputStream(QByteArray program);
  // Parses the program. If it is long, the window can be painted in the meantime. If `wait` has a
  // message for it, the user can cancel, which throws ECancelled.
  void StartConvertion(const TWait& wait = {kReadingFile.Text});

  TQuillanSection QuillanSection() const { return FQuillanSection; }
  // The number of labels in this program, and of changes of the label size in this batch.
  int LayoutCounter() const { return FLayoutCounter; }
  int LabelSizeCounter() const { return FLabelSizeCounter; }
  // Lines of the form "file=font", from the program's comments.
  const TStringListEx& PrinterFontFiles() const { return FPrinterFontFiles; }
  // How the end of the last download is marked, and the bytes of this mark.
  TQuillanDownloadMethod DownloadMethod() const { return FDownloadMethod; }
  const QByteArray& DownloadTerminator() const { return FDownloadTerminator; }

  bool AutoDetectEncoding = true;
  TQuillanStreamCharSet QuillanStreamCharset = TQuillanStreamCharSet::csUtf8;
  TQuillanMeasuringSet MeasuringUnit = TQuillanMeasuringSet::muMM;
  // In this mode, label sizes are not reported, and a label only counts as the first one if its
  // size is new.
  bool BatchMode = false;
  // Whether a download is reported exactly as it is in the program, from the line break before its
  // command to its terminator. Otherwise only the contained file is reported.
  bool BinaryPassThrough = false;

  // The callbacks, which are all optional. Lines and comments are trimmed; a comment begins with
  // its ";".
  std::function<void()> OnBeforeJob;
  std::function<void(const QString& line)> OnLineFound;
  std::function<void(const QString& line)> OnCommentFound;
  // Called for each download. If it is not set, the data of downloads is read as lines.
  std::function<void(const QString& type, const QString& name, const QByteArray& data)>
      OnBinDataFound;
  // Called for a block of Ruvo code, without its tags.
  std::function<void(const QStringList& ruvoCode)> OnRuvoFound;
  // Called for unchanged parts of the program without another event: an escape block, a line that
  // begins with "<" but no block of code, or a download without an end, which includes the rest of
  // the program.
  std::function<void(QByteArrayView bytes)> OnSkipped;
  std::function<void()> OnAfterJob;

 private:
  using TAnsiChars = std::bitset<256>;

  bool ReadListedCommand(TProgramReader& reader, char16_t first);
  void ReadCommand(TProgramReader& reader, TDownloadFinder& downloads, char16_t first);
  void ReadComment(TProgramReader& reader);
  void ReadRuvo(TProgramReader& reader);
  void ReadDownload(TProgramReader& reader, TDownloadFinder& downloads);
  void Report(QString line) const;
  void ReportSkipped(const TProgramReader& reader, qsizetype start) const;

  QByteArray FInputStream;
  qsizetype FStart = 0;
  TAnsiChars FPassThroughChars;
  TAnsiChars FFirstOnlyChars;
  TAnsiChars FReplaceChars;

  bool FFirstLayoutDefinition = true;
  int FLayoutCounter = 0;
  int FLabelSizeCounter = 0;
  QString FPreviousLabelSizeDef;
  TQuillanSection FQuillanSection = TQuillanSection::qlHeader;
  TQuillanDownloadMethod FDownloadMethod = TQuillanDownloadMethod::qldmESCESC;
  QByteArray FDownloadTerminator;
  TStringListEx FPrinterFontFiles;
};

}  // namespace orv
