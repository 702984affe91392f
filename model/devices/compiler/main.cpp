// compile_catalogue <kind> <data folder> <file to write>: creates a catalogue from its source
// texts.
//
// Each .csv file in the catalogue's folder becomes a table with the same name, which the scripts
// can read.
#include <QCoreApplication>
#include <cstdio>
#include <map>

#include "base/safe_file.h"
#include "model/devices/compiler/catalogue_writer.h"
#include "model/devices/compiler/printer_rows.h"

namespace {

namespace fs = std::filesystem;
using namespace orv::compiler;

constexpr TPictureForm kLargePicture{"PNG", 320};
constexpr TPictureForm kSmallPicture{"PNG", 64};
constexpr TPictureForm kIcon{"ICO", 64};
constexpr TPictureForm kLabelPicture{"JPEG", 1200};

void Fill(TCatalogueWriter& writer, const fs::path& folder,
          std::initializer_list<const char*> scripts) {
  for (const fs::path& file : fs::directory_iterator(folder))
    if (file.extension() == ".csv")
      writer.AddSource(file.stem(), thermdrv::compiler::ReadTable(file));
  for (const char* const script : scripts) writer.RunScript(folder / script);
}

void WriteDevices(TCatalogueWriter& writer, const fs::path& data, const QDir& drawings) {
  const TPrinterRows rows = ReadPrinterRows(data / "printers");
  writer.AddSource("PRINTERS", rows.Printers);
  writer.AddSource("PRINTER_SPEEDS", rows.Speeds);
  Fill(writer, data / "catalogues/devices",
       {"schema.sql", "kinds.sql", "options.sql", "printers.sql", "lasers.sql"});
  writer.RenderColumn("MODEL", "MODEL_IMAGE", drawings, kLargePicture);
  writer.RenderColumn("OPTIONS", "OPTION_IMAGE", drawings, kLargePicture);
  writer.RenderColumn("OPTION_FAMILY", "FAMILY_IMAGE", drawings, kSmallPicture);
  writer.RenderColumn("PORT", "PORT_IMAGE", drawings, kIcon);
}

void WriteMedia(TCatalogueWriter& writer, const fs::path& data, const QDir& drawings) {
  Fill(writer, data / "catalogues/media", {"schema.sql", "media.sql"});
  writer.RenderColumn("LABELS", "PRE_PRINTED", drawings, kLabelPicture);
}

void WriteBarcodeWizard(TCatalogueWriter& writer, const fs::path& data, const QDir&) {
  Fill(writer, data / "catalogues/barcode_wizard",
       {"schema.sql", "identifiers.sql", "contact_card.sql"});
}

void WriteKeywords(TCatalogueWriter& writer, const fs::path& data, const QDir&) {
  Fill(writer, data / "catalogues/keywords", {"keywords.sql"});
}

const std::map<std::string, void (*)(TCatalogueWriter&, const fs::path&, const QDir&)> kKinds = {
    {"barcodewizard", WriteBarcodeWizard},
    {"devices", WriteDevices},
    {"media", WriteMedia},
    {"tokencatalog", WriteKeywords},
};

}  // namespace

int main(int argumentCount, char** arguments) try {
  const auto kind = kKinds.find(argumentCount == 4 ? arguments[1] : "");
  if (kind == kKinds.end()) {
    std::fprintf(stderr, "usage: %s <kind> <data folder> <file>\n", arguments[0]);
    return 2;
  }
  const fs::path data = arguments[2];
  base::SafeFile file(arguments[3]);
  const QCoreApplication application(argumentCount, arguments);

  TCatalogueWriter writer(file.Path());
  kind->second(writer, data, QDir(data / "catalogues/pictures"));
  writer.Finish();
  file.Commit();
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
