#include "driver/modeldb/compiler/block_writer.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <vector>

#include "driver/modeldb/database/catalogue.h"

namespace thermdrv::compiler {
namespace {

uint32_t AppendAligned(std::string& file, const void* data, size_t size) {
  file.resize((file.size() + 3) & ~size_t{3});
  const size_t offset = file.size();
  file.append(static_cast<const char*>(data), size);
  return static_cast<uint32_t>(offset);
}

template <typename T>
uint32_t AppendAligned(std::string& file, const std::vector<T>& items) {
  return AppendAligned(file, items.data(), items.size() * sizeof(T));
}

uint32_t AppendText(std::string& pool, const std::string& text) {
  const size_t offset = pool.size();
  pool.append(text).push_back('\0');
  return static_cast<uint32_t>(offset);
}

CatalogueEntry AppendModel(std::string& file, const ModelDescription& model) {
  std::string pool;
  std::vector<CDatSection> sections;
  std::vector<uint32_t> keys;
  for (const auto& [name, section] : model.Sections)
    sections.push_back({AppendText(pool, name), 0, 0});

  auto entry = sections.begin();
  for (const auto& [name, section] : model.Sections) {
    entry->FirstKey = static_cast<int32_t>(keys.size());
    for (const auto& [key, value] : section) {
      keys.push_back(AppendText(pool, key));
      AppendText(pool, value);
    }
    entry++->EndKey = static_cast<int32_t>(keys.size());
  }
  keys.push_back(static_cast<uint32_t>(pool.size()));

  return {.Name = AppendAligned(file, model.Name.c_str(), model.Name.size() + 1),
          .Pool = AppendAligned(file, pool.data(), pool.size()),
          .Sections = AppendAligned(file, sections),
          .SectionCount = static_cast<uint32_t>(sections.size()),
          .KeyOffsets = AppendAligned(file, keys)};
}

}  // namespace

bool SignedByteOrder::operator()(const std::string& a, const std::string& b) const {
  return std::ranges::lexicographical_compare(a, b, [](char x, char y) {
    return static_cast<signed char>(x) < static_cast<signed char>(y);
  });
}

std::string CompileCatalogue(std::span<const ModelDescription> models) {
  std::vector<CatalogueEntry> entries(kCDatBlockCount);
  if (models.size() >= entries.size()) throw std::length_error("too many printer models");
  std::string file(entries.size() * sizeof(CatalogueEntry), '\0');
  std::ranges::transform(models, entries.begin(),
                         [&](const ModelDescription& model) { return AppendModel(file, model); });
  std::memcpy(file.data(), entries.data(), entries.size() * sizeof(CatalogueEntry));
  return file;
}

}  // namespace thermdrv::compiler
