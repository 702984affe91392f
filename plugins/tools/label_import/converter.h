// Converts a program in the printers' language to the objects of a label document. Commands that
// cannot be converted are reported in a log. Must be used on the user interface's thread.
#pragma once

#include "packages/aux/stream_parser/program_reader.h"
#include "plugins/tools/label_import/program/message_log.h"

namespace orv {

class TzelDocument;

// 200, 300 and 600 dots per inch.
enum class TzelSrcPictureResolution { zelsp200, zelsp300, zelsp600 };

class TZelQuillanToZelObjectsDBParser {
 public:
  // Sets resolution and colour to their defaults.
  void Initialize();

  // `fileName` is the path of the program. Pictures are searched near it, and the document gets its
  // name. `iniFileName` is the file with the settings. If an exception is thrown, the document
  // keeps the objects created so far.
  void Translate(QByteArray program, const QString& fileName, TzelDocument& document,
                 const QString& iniFileName);

  // The warnings and errors of the last translation.
  const TMessageLog& Log() const { return FLog; }
  void ClearLog() { FLog = {}; }
  // Returns whether the log should be shown to the user. False if it was written to a file.
  bool ShowError() const { return !FLogToFile; }
  // Returns whether the settings require that the document is closed again.
  bool AutoClose() const { return FAutoClose; }

  bool AutoDetectEncoding = true;
  TQuillanStreamCharSet QuillanStreamCharset = TQuillanStreamCharSet::csUtf8;
  // The resolution of the printer for which the program was written. It determines the size of
  // pictures.
  TzelSrcPictureResolution SourcePrinterResolution = TzelSrcPictureResolution::zelsp300;
  // For a colour printer, the label in the program has twice the width, and its right half is
  // printed in red.
  bool IsColorPrinter = false;

 private:
  void WriteLog(const QString& documentFileName);

  TMessageLog FLog;
  bool FLogToFile = false;
  bool FAutoClose = false;
};

}  // namespace orv
