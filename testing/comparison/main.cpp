// Reports how far the dots of printed labels are from those on the screen:
//   compare_label LABEL.zel [PICTURES]
// Prints one line for each label and road. Saves the screen, the paper and their difference in the
// folder PICTURES. Dots that only the screen shows are blue, those only on paper are red.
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
  if (argumentCount < 2) {
    std::fprintf(stderr, "usage: %s LABEL.zel [PICTURES]\n", arguments[0]);
    return 2;
  }
  const TDesktopProcess process(argumentCount, arguments);
  orv::StartModel();
  orv::OpenCatalogues();
  const QFileInfo file(QFile::decodeName(arguments[1]));
  const QString pictures = argumentCount > 2 ? QFile::decodeName(arguments[2]) : QString();
  orv::SetSamplesVariable(file.absolutePath());
  int result = 0;
  std::optional<PrintComparison> comparison(std::in_place);
  for (const PrintRoad road : {PrintRoad::Program, PrintRoad::Driver}) {
    try {
      CompareOn(road, *comparison, file, pictures);
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s: %s\n", kRoadNames[static_cast<size_t>(road)], error.what());
      result = 1;
    }
  }
  comparison.reset();
  orv::CloseCatalogues();
  orv::StopModel();
  return result;
}
