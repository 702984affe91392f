#include "driver/render/graphics/formats/reserved_sequences.h"

#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/formats/pcx.h"
#include "driver/render/spool/spool_writer.h"

namespace thermdrv {
namespace {

constexpr size_t kNone = std::string_view::npos;
constexpr std::string_view kEndOfData =
    "\x1B"
    "end-of-data";

// Returns the position of the last byte of the first reserved sequence that ends at `from` or
// later.
size_t FindReservedEnd(std::string_view bytes, size_t from) {
  const size_t earliest = from - std::min(from, kEndOfData.size() - 1);
  for (size_t at = bytes.find('\x1B', earliest); at != kNone; at = bytes.find('\x1B', at + 1)) {
    for (const std::string_view sequence : {kEndOfData, kMonitorMarker})
      if (at + sequence.size() > from && bytes.substr(at).starts_with(sequence))
        return at + sequence.size() - 1;
  }
  return kNone;
}

constexpr uint8_t kImgRun = 0x00, kImgLiteral = 0x80;

// Writes a literal. It is split before a byte that would complete a reserved sequence.
void PutImgLiteral(std::string_view bytes, std::string& out) {
  const size_t start = out.size();
  Put(out, kImgLiteral, bytes.size());
  out += bytes;
  const size_t end = FindReservedEnd(out, start);
  if (end == kNone) return;
  const size_t cut = end - (start + 2);
  out.resize(start);
  PutImgLiteral(bytes.substr(0, cut), out);
  PutImgLiteral(bytes.substr(cut), out);
}

// Writes a run of white bytes. If its code would complete a reserved sequence, the run is written
// as a repeated pattern of 0x00.
void PutImgFill(char code, std::string& out) {
  out += code;
  if (FindReservedEnd(out, out.size() - 1) == kNone) return;
  out.pop_back();
  Put(out, kImgRun, code, 0x00);
}

}  // namespace

// Inserts a run length of 1 before the last byte of each reserved sequence. That byte always stands
// for itself, because the byte before it is below 0xC0.
void AvoidReservedSequencesInPcx(std::string& pcx) {
  for (size_t at = FindReservedEnd(pcx, kPcxHeaderSize); at != kNone;
       at = FindReservedEnd(pcx, at + 2))
    pcx.insert(at, 1, '\xC1');
}

void AvoidReservedSequencesInImg(std::string& img) {
  constexpr size_t kHeaderSize = 16;
  if (FindReservedEnd(img, kHeaderSize) == kNone) return;
  std::string out = img.substr(0, kHeaderSize);
  for (std::string_view rest = std::string_view(img).substr(kHeaderSize); !rest.empty();) {
    size_t length = 1;
    if (uint8_t(rest[0]) == kImgLiteral) {
      length = 2 + uint8_t(rest[1]);
      PutImgLiteral(rest.substr(2, length - 2), out);
    } else if (uint8_t(rest[0]) == kImgRun) {
      // This is a run or, with a count of 0, a repeated row. Neither can complete a reserved
      // sequence.
      length = rest[1] == 0 ? 4 : 3;
      out += rest.substr(0, length);
    } else {
      PutImgFill(rest[0], out);
    }
    rest.remove_prefix(length);
  }
  img = std::move(out);
}

}  // namespace thermdrv
