#include "container/ciphers/text/text_layout.h"

namespace orv {
namespace {

bool FitsOneBlock(std::string_view text, int blockSize) {
  return blockSize < 1 || text.size() <= static_cast<size_t>(blockSize);
}

}  // namespace

std::string InsertCR(std::string_view text, int blockSize) {
  if (FitsOneBlock(text, blockSize)) return std::string(text);
  const auto size = static_cast<size_t>(blockSize);
  std::string lines;
  for (; text.size() >= size; text.remove_prefix(size)) lines.append(text, 0, size).append("\r\n");
  return lines.append(text);
}

std::string DeleteCR(std::string_view text) {
  std::string joined(text);
  std::erase_if(joined, [](char c) { return c == '\r' || c == '\n'; });
  return joined;
}

std::string InsertBlocks(std::string_view text, std::string_view blockStart,
                         std::string_view blockEnd, int blockSize) {
  if (FitsOneBlock(text, blockSize)) return std::string(text);
  std::string blocks;
  while (!text.empty()) {
    const auto block = text.substr(0, static_cast<size_t>(blockSize));
    blocks.append(blockStart).append(block).append(blockEnd);
    text.remove_prefix(block.size());
  }
  return blocks;
}

std::string RemoveBlocks(std::string_view text, std::string_view blockStart,
                         std::string_view blockEnd) {
  std::string joined;
  while (!text.empty()) {
    const size_t start = text.find(blockStart);
    if (start == text.npos) break;
    text.remove_prefix(start + blockStart.size());
    const size_t end = blockEnd.empty() ? text.npos : text.find(blockEnd);
    joined.append(text, 0, end);
    if (end == text.npos) break;
    text.remove_prefix(end + blockEnd.size());
  }
  return joined;
}

}  // namespace orv
