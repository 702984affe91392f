// Finds the parts of a download, by which a program sends a picture or a font:
//
//   d IMG;logo  CR LF  ESC .  data with each ESC doubled  ESC .
//   d PCX;logo  CR LF  ESC :  data as it is               ESC end-of-data
//   d ASC;logo  CR LF  hexadecimal text
//
// Binary data and its frame are single bytes in every character set.
#pragma once

#include <optional>

#include "packages/aux/stream_parser/program_reader.h"

namespace orv {

enum class TQuillanDownloadMethod { qldmESCESC, qldmESCEndOfData };

struct TDownload {
  QString Type;
  QString Name;
  // Positions in the program. Hexadecimal text may have no terminator.
  qsizetype DataStart = 0;
  qsizetype DataEnd = 0;
  qsizetype End = 0;
  bool IsComplete = false;  // the program does not end before the data does
  bool IsHexadecimal = false;
  bool HasDoubledEscapes = false;
  TQuillanDownloadMethod Method = TQuillanDownloadMethod::qldmESCESC;
};

// Finds downloads. Each pass over a program needs a new finder.
class TDownloadFinder {
 public:
  // Finds a download. The reader must be at a "d". Returns std::nullopt if this line is not a
  // download. With `wantsFrame`, hexadecimal text between two ESC "." is treated like binary data.
  std::optional<TDownload> Find(TProgramReader reader, bool wantsFrame);

 private:
  void DelimitBinary(QByteArrayView bytes, qsizetype from, TDownload& download);

  // Set when the rest of the program has no end of data, so that it is not searched again.
  bool FHasNoEndOfData = false;
};

// The file that the download holds.
QByteArray DataOf(const TDownload& download, const TProgramReader& reader);

}  // namespace orv
