// orvreader: reads files with libraries that may crash, never end or use all memory if a file is
// damaged. Our other programs start it with limits by common/processes/reader.h. The result is
// written to the file "out" in the working directory.
#include <QFile>
#include <clocale>
#include <cstdlib>
#include <iostream>

#include "common/text/translations.h"
#include "container/datasets/error.h"
#include "model/document/table_files/readers.h"
#include "model/document/table_files/table_stream.h"
#include "reader/drawing.h"

namespace orv {
namespace {

constexpr const char* kUsage = R"(The other programs start this one to read foreign files:
orvreader drawing EDGES COLUMNS ROWS WIDTH HEIGHT XX YX XY YY X0 Y0   (the SVG file "in")
orvreader xls FILE
orvreader mdb FILE
)";

// Writes the error message, or an empty text and the tables.
void Convert(QFile& out, TFileTables (*read)(const QString&), const QString& fileName) {
  QString error;
  TFileTables tables;
  try {
    tables = read(fileName);
  } catch (const EDataSetError& failure) {
    error = failure.Message();
  }
  QDataStream stream(&out);
  stream << error;
  WriteTables(stream, tables);
}

int Run(const QString& command, const QStringList& arguments) {
  QFile in(QStringLiteral("in")), out(QStringLiteral("out"));
  if (!out.open(QIODevice::WriteOnly)) return EXIT_FAILURE;
  if (command == u"drawing" && in.open(QIODevice::ReadOnly))
    out.write(RenderDrawing(in.readAll(), arguments));
  if (command == u"xls") Convert(out, ReadBinaryWorkbook, arguments[0]);
  if (command == u"mdb") Convert(out, ReadAccessFile, arguments[0]);
  return out.flush() ? EXIT_SUCCESS : EXIT_FAILURE;
}

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  QStringList arguments;
  for (int i = 1; i < argc; ++i) arguments += QFile::decodeName(argv[i]);
  const QString command = arguments.isEmpty() ? QString() : arguments.takeFirst();
  if (arguments.size() != (command == u"drawing" ? 11 : 1)) {
    std::cerr << orv::kUsage;
    return 2;
  }
  std::setlocale(LC_ALL, "");
  std::setlocale(LC_NUMERIC, "C");  // makes the libraries format real numbers with a "."
  orv::OpenTranslations();
  std::_Exit(orv::Run(command, arguments));  // skips the cleaning up of the libraries
}
