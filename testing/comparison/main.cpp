// Reports how far the dots of printed labels are from those on the screen:
//   compare_label [--dpi 203|300|600] LABEL.zel [PICTURES]
// The printers have 300 dots per inch unless the option says otherwise. Prints one line for each
// label and road. Saves the screen, the paper and their difference in the folder PICTURES. Dots
// that only the screen shows are blue, those only on paper are red.
#include <QCommandLineParser>
#include <QDir>
#include <QFileInfo>
#include <cstdio>

#include "common/testing/desktop_process.h"
#include "host/start/samples_variable.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/start.h"
#include "testing/comparison/print_comparison.h"

namespace {

using namespace orv::testing;

void CompareOn(PrintRoad road, PrintComparison& comparison, const QFileInfo& file,
               const QString& pictures) {
  const char* const name = kRoadNames[static_cast<size_t>(road)];
  int number = 0;
  for (const ComparedLabel& label : comparison.Compare(file.absoluteFilePath(), road)) {
    const auto [distance, place] = label.Difference;
    std::printf("%s, label %d: %d dots", name, ++number, distance);
    if (distance > 0) std::printf(" at %d, %d", place.x(), place.y());
    std::puts("");
    if (!pictures.isEmpty()) {
      PictureOf(label).save(QDir(pictures).filePath(
          QString("%1-%2-%3.png").arg(file.completeBaseName(), name).arg(number)));
    }
  }
}

}  // namespace

int main(int argumentCount, char** arguments) {
  const TDesktopProcess process(argumentCount, arguments);
  QCommandLineParser parser;
  parser.addOption({"dpi", "The resolution of the printers: 203, 300 or 600.", "dots", "300"});
  parser.addPositionalArgument("LABEL.zel", "The label to print.");
  parser.addPositionalArgument("PICTURES", "The folder for pictures of the labels.", "[PICTURES]");
  const bool isUnderstood = parser.parse(qApp->arguments());
  const QStringList paths = parser.positionalArguments();
  if (!isUnderstood || paths.isEmpty()) {
    std::fputs(qPrintable(parser.helpText()), stderr);
    return 2;
  }

  orv::StartModel();
  orv::OpenCatalogues();
  const QFileInfo file(paths[0]);
  orv::SetSamplesVariable(file.absolutePath());
  int result = 0;
  try {
    PrintComparison comparison(parser.value("dpi").toInt());
    for (const PrintRoad road : {PrintRoad::Program, PrintRoad::Driver}) {
      try {
        CompareOn(road, comparison, file, paths.value(1));
      } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", kRoadNames[static_cast<size_t>(road)], error.what());
        result = 1;
      }
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    result = 1;
  }
  orv::CloseCatalogues();
  orv::StopModel();
  return result;
}
