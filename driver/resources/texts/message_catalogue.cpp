#include "driver/resources/texts/message_catalogue.h"

#include <mutex>
#include <optional>
#include <system_error>

#include "base/installed_folder.h"
#include "base/little_endian.h"
#include "base/safe_file.h"
#include "base/text.h"
#include "driver/resources/texts/languages.h"

namespace thermui {
namespace {

constexpr uint32_t kMagic = 0x950412DE;
constexpr size_t kHeaderSize = 20;
constexpr size_t kEntrySize = 8;  // length and offset of a text

std::optional<std::string_view> TextAt(std::string_view file, size_t entry) {
  if (entry + kEntrySize > file.size()) return std::nullopt;
  const size_t length = base::LoadLe<uint32_t>(&file[entry]);
  const size_t offset = base::LoadLe<uint32_t>(&file[entry + 4]);
  if (offset + length > file.size()) return std::nullopt;
  return file.substr(offset, length);
}

std::string ReadCatalogueFile(const Language& language) {
  if (language.Number == kEnglish) return {};
  try {
    return base::ReadWholeFile(base::InstalledFolder() / "Locale" / language.Locale /
                               "LC_MESSAGES" / "drvres.mo");
  } catch (const std::system_error&) {
    return {};
  }
}

}  // namespace

const MessageCatalogue& MessageCatalogue::Of(int language) {
  static std::mutex lock;
  static std::map<int, MessageCatalogue> catalogues;
  const Language& row = FindLanguage(language);
  const std::lock_guard guard(lock);
  const auto found = catalogues.find(row.Number);
  if (found != catalogues.end()) return found->second;
  return catalogues.emplace(row.Number, ReadCatalogueFile(row)).first->second;
}

MessageCatalogue::MessageCatalogue(std::string_view file) {
  if (file.size() < kHeaderSize || base::LoadLe<uint32_t>(&file[0]) != kMagic) return;
  const size_t count = base::LoadLe<uint32_t>(&file[8]);
  const size_t originals = base::LoadLe<uint32_t>(&file[12]);
  const size_t translations = base::LoadLe<uint32_t>(&file[16]);
  for (size_t i = 0; i < count; ++i) {
    const auto original = TextAt(file, originals + i * kEntrySize);
    const auto translation = TextAt(file, translations + i * kEntrySize);
    if (!original || !translation) break;
    if (!original->empty()) FTexts.emplace(*original, *translation);  // the empty key is the header
  }
}

std::u16string MessageCatalogue::Translate(std::string_view english) const {
  const auto found = FTexts.find(english);
  return base::ToUtf16(found == FTexts.end() ? english : found->second);
}

}  // namespace thermui
