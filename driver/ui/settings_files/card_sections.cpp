#include "driver/ui/settings_files/card_sections.h"

#include <algorithm>
#include <span>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/modeldb/loading/card_images.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/settings_files/settings_format.h"
#include "platform/files.h"

namespace thermui {
namespace {

constexpr int kSlots = 4;
constexpr char kCard[] = "CARD", kSlotSection[] = "MemoryCard", kNameKey[] = "FileName";

using Keys = std::span<const char* const>;

constexpr const char* kCardKeys[] = {"OrgName", "CardSize", "Description", "FontPlugin",
                                     "GraphicsPlugin"};
constexpr const char* kFontKeys[] = {
    "Name",           "Size",           "Bold",           "Italic",         "Underline",
    "StrikeOut",      "Downloaded",     "Height",         "AveWidth",       "ExtLeading",
    "IntLeading",     "Descent",        "OrigFaceName",   "Family",         "CharSet",
    "FormatID",       "FileName",       "FontID",         "DownloadId",     "DownloadSize",
    "RecallEsc",      "DownloadType",   "MinWidth",       "MinHeight",      "XExpansions",
    "YExpansions",    "VectorFont",     "MinPitch",       "MaxPitch",       "XYIndependent",
    "ProportTable_1", "ProportTable_2", "ProportTable_3", "ProportTable_4", "ProportTable_5",
    "ProportTable_6", "ProportTable_7",
};
constexpr const char* kGraphicKeys[] = {"Name",   "Width",      "Height",       "Downloaded",
                                        "PictId", "DownloadId", "DownloadSize", "RecallEsc"};

struct ItemKind {
  const char* Section;
  const char* CountKey;
  const char* StartKey;
  Keys Copied;
};

constexpr ItemKind kItemKinds[] = {{"FONT", "FontIndex", "FontStartIndex", kFontKeys},
                                   {"GRAPHIC", "BmpIndex", "BmpStartIndex", kGraphicKeys}};

// Copies values between sections. Returns false when the source section has none of the keys.
bool CopyKeys(Keys keys, const std::string& source, std::string_view from, IniDocument& target,
              std::string_view to) {
  bool found = false;
  for (const char* key : keys) {
    const std::optional<std::string> value = FindIniString(from, key, source);
    if (value) target.Set(to, key, *value);
    found = found || value;
  }
  return found;
}

// Copies up to `count` items, or fewer if the source has fewer. The number of copied items is
// stored as the count.
int CopyItems(const ItemKind& kind, const std::string& count, const std::string& source,
              int64_t from, IniDocument& target, int64_t to, std::string_view countSection) {
  const int32_t promised = ParseDecimal(count);
  int copied = 0;
  while (copied < promised && CopyKeys(kind.Copied, source, Numbered(kind.Section, from + copied),
                                       target, Numbered(kind.Section, to + copied)))
    ++copied;
  target.Set(countSection, kind.CountKey, copied == promised ? count : std::to_string(copied));
  return copied;
}

bool IsPlainName(std::string_view name) {
  const auto isControl = [](char c) { return static_cast<uint8_t>(c) < ' '; };
  return name.size() < sizeof DriverPrivatePart::CardImages[0] &&
         name.find_first_of("/\\:") == name.npos && std::ranges::none_of(name, isControl);
}

}  // namespace

void ExportMemoryCardSections(const PrinterModel& model, const DriverDevMode& devMode,
                              IniDocument& file) {
  int written[std::size(kItemKinds)] = {};
  for (int slot = 0; slot < kSlots; ++slot) {
    const std::string section = Numbered(kSlotSection, slot);
    const std::string image = GetSlotImagePath(devMode, slot, model.DataFilePath);
    file.Set(section, kNameKey, NamePart(base::TextOf(devMode.Private.CardImages[slot])));
    CopyKeys(kCardKeys, image, kCard, file, section);
    for (int* start = written; const ItemKind& kind : kItemKinds) {
      const int copied = CopyItems(kind, ReadIniString(kCard, kind.CountKey, image), image, 0, file,
                                   *start, section);
      file.Set(section, kind.StartKey, *start);
      *start++ += copied;
    }
  }
}

void ImportMemoryCardSections(const PrinterModel& model, const std::string& file,
                              PendingFiles& images) {
  for (int slot = 0; slot < kSlots; ++slot) {
    const std::string section = Numbered(kSlotSection, slot);
    std::string name = ReadIniString(section, kNameKey, file);
    if (!IsPlainName(name)) throw ESettingsValue(section + ", " + kNameKey);
    MakeMemoryCardPath({}, name);  // removes the suffix that states where the image was
    const std::string path = name.empty() ? "" : MakeMmfPathBeside(model.DataFilePath, name);
    if (path.empty()) continue;
    IniDocument image(ReadDriverFile(path).value_or(""));
    CopyKeys(kCardKeys, file, section, image, kCard);
    for (const ItemKind& kind : kItemKinds)
      if (const auto count = FindIniString(section, kind.CountKey, file))
        CopyItems(kind, *count, file, ParseDecimal(ReadIniString(section, kind.StartKey, file)),
                  image, 0, kCard);
    images[platform::NativePath(base::ToUtf16(path))] = image.Text();
  }
}

}  // namespace thermui
