#include "plugins/tools/label_import/converter.h"

#include <QDir>

#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "packages/aux/stream_parser/quillan_parser.h"
#include "packages/framework/documents/document.h"
#include "plugins/tools/label_import/commands/commands.h"
#include "plugins/tools/label_import/commands/picture_command.h"

namespace orv {
namespace {

using enum TQuillanStreamCharSet;

// The actual resolutions of printers with 200, 300 and 600 dots per inch.
constexpr double kDotsPerInch[] = {203, 300, 600};

// The byte order marks, in the order of TQuillanStreamCharSet.
constexpr QByteArrayView kByteOrderMarks[] = {"", "\xFF\xFE", "\xFE\xFF", "\xEF\xBB\xBF"};

// Passes the program to the parser without its byte order mark, which would be read as a part of
// the first command.
void SetInput(TQuillanParser& parser, const QByteArray& program) {
  parser.SetInputStream(program);
  const QByteArrayView mark = kByteOrderMarks[static_cast<int>(parser.QuillanStreamCharset)];
  parser.AutoDetectEncoding = false;
  parser.SetInputStream(program.startsWith(mark) ? program.sliced(mark.size()) : program);
}

void Dispatch(TConversion& conversion, TPictures& pictures, const TQuillanParser& parser,
              const QString& text) {
  if (text.isEmpty()) return;
  TCommandLine line(text, parser.MeasuringUnit == TQuillanMeasuringSet::muInches);
  // If a line contains invalid data, the error is logged, and the following lines are still
  // imported.
  const auto guarded = [&](auto decode) {
    try {
      decode(conversion, line);
    } catch (const std::exception& error) {
      conversion.Log.AddError(error);
    }
  };
  switch (text.front().unicode()) {
    case u'B':
      return guarded(DecodeBarcode);
    case u'F':
      return conversion.Fonts.Define(line, parser.PrinterFontFiles());
    case u'G':
      return DecodeGraphic(conversion, line);
    case u'I':
      return pictures.Place(line);
    case u'J':
      return DecodeJobName(conversion, line);
    case u'R':
      if (!pictures.Replace(line)) guarded(DecodeReplace);
      return;
    case u'S':
      return DecodeLabelSize(conversion, line);
    case u'T':
      return guarded(DecodeTextField);
  }
}

QString WithExtension(const QDir& folder, const QFileInfo& file, const char* extension) {
  return folder.absoluteFilePath(file.completeBaseName() + QLatin1String(extension));
}

}  // namespace

void TZelQuillanToZelObjectsDBParser::Initialize() {
  SourcePrinterResolution = TzelSrcPictureResolution::zelsp300;
  IsColorPrinter = false;
}

void TZelQuillanToZelObjectsDBParser::Translate(QByteArray program, const QString& fileName,
                                                TzelDocument& document,
                                                const QString& iniFileName) {
  const TzelIniFile ini(iniFileName);
  const QString general = QStringLiteral("General");
  FAutoClose = ini.ReadBool(general, "Close", false);
  FLogToFile = ini.ReadBool(general, "LogToFile", false);
  ClearLog();

  const QFileInfo source(fileName);
  TzelObjectsDB& label = document.ObjectsDB();
  TConversion conversion(label, FLog, TFontTable(ini), IsColorPrinter);
  TPictures pictures(conversion, source.absolutePath(),
                     kDotsPerInch[static_cast<int>(SourcePrinterResolution)]);
  TQuillanParser parser;
  parser.AutoDetectEncoding = AutoDetectEncoding;
  parser.QuillanStreamCharset = QuillanStreamCharset;
  parser.OnLineFound = [&](const QString& line) { Dispatch(conversion, pictures, parser, line); };
  parser.OnBinDataFound = std::bind_front(&TPictures::TakeDownload, &pictures);
  parser.OnRuvoFound = std::bind_front(AddRuvo, std::ref(conversion));
  parser.OnSkipped = [&](QByteArrayView bytes) {
    // The other skipped blocks do not affect the label.
    const bool isDownload = bytes.startsWith('d') || bytes.startsWith(QByteArrayView("\0d", 2));
    if (!isDownload) return;
    FLog.AddError(N_("The file %s ends within a picture or a font, so a part of the label is "
                     "missing. Import a complete copy of it."),
                  fileName);
  };
  SetInput(parser, program);
  parser.StartConvertion(kReadingFile);
  pictures.LinkToSources();
  if (label.GetObjectDBCount() == 0 && FLog.Lines().isEmpty()) {
    FLog.AddError(
        N_("The file %s holds no objects of a label. If it only loads a label from a memory card, "
           "import the program of that label."),
        fileName);
  }

  const QString folder = ini.ReadString(general, "FilePath");
  label.SetFileName(WithExtension(folder.isEmpty() ? source.dir() : folder, source, ".zel"));
  label.LayoutProperties().SetDescription(Formatted(N_("Import of Quillan file %s"), fileName));
  if (FLogToFile && !FLog.Lines().isEmpty()) WriteLog(label.FileName());
  // Importing a file again replaces its label without a question. If the document could not be
  // saved, it remains open, so that the user can save it.
  if (ini.ReadBool(general, "Save", false) && !document.SaveAs(label.FileName()))
    FAutoClose = false;
}

void TZelQuillanToZelObjectsDBParser::WriteLog(const QString& documentFileName) {
  const QFileInfo document(documentFileName);
  try {
    TStringListEx(QStringList{FLog.ErrorSummary()} + FLog.Lines())
        .SaveToFile(WithExtension(document.dir(), document, ".Log"));
  } catch (const std::exception& error) {
    FLog.AddError(error);
    FLogToFile = false;
  }
}

}  // namespace orv
