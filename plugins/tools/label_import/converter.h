// Turns a program in the printers' language into the objects of a label document. What it cannot
// convert goes to its log. For the user interface's thread.
#pragma once

#include "packages/aux/stream_parser/program_reader.h"
#include "plugins/tools/label_import/program/message_log.h"

namespace orv {

class TzelDocument;

// 200, 300 and 600 dots per inch.
enum class TzelSrcPictureResolution { zelsp200, zelsp300, zelsp600 };

class TZelQuillanToZelObjectsDBParser {
 public:
  // Gives resolution and colour their defaults.
  void Initialize();

  // `fileName` is where the program came from: pictures are looked for near it, and the document is
  // named after it. `iniFileName` holds the settings. When something throws, the document keeps
  // what was made so far.
  void Translate(QByteArray program, const QString& fileName, TzelDocument& document,
                 const QString& iniFileName);

  // The warnings and errors of the last translation.
  const TMessageLog& Log() const { return FLog; }
  void ClearLog() { FLog = {}; }
  // Whether the log is to be shown to the user. False when it went to a file.
  bool ShowError() const { return !FLogToFile; }
  // Whether the settings want the document closed again.
  bool AutoClose() const { return FAutoClose; }

  bool AutoDetectEncoding = true;
  TQuillanStreamCharSet QuillanStreamCharset = TQuillanStreamCharSet::csUtf8;
  // The resolution of the printer that the program was written for. It gives pictures their size.
  TzelSrcPictureResolution SourcePrinterResolution = TzelSrcPictureResolution::zelsp300;
  // A colour printer takes a label of twice the width, whose right half it prints in red.
  bool IsColorPrinter = false;

 private:
  void WriteLog(const QString& documentFileName);

  TMessageLog FLog;
  bool FLogToFile = false;
  bool FAutoClose = false;
};

}  // namespace orv
