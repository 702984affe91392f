// Template functions that write the rows and headers of pictures.
#include <algorithm>
#include <numeric>

#include "driver/render/templates/functions/byte_forms.h"
#include "driver/render/templates/functions/function_table.h"

namespace thermdrv {
namespace {

// Returns the length of the run of equal bytes at the start, up to `most`.
size_t RunLength(std::string_view bytes, size_t most) {
  return std::min({bytes.substr(0, most).find_first_not_of(bytes.front()), bytes.size(), most});
}

// Compresses a line of hexadecimal digits. Repeat counts are letters: 'g' to 'z' for 20 to 400, 'G'
// to 'Y' for 1 to 19.
std::string CompressZplHexLine(std::string_view line) {
  constexpr size_t kLongestRun = 419;
  std::string packed;
  while (!line.empty()) {
    const size_t run = RunLength(line, kLongestRun);
    if (run >= 20) packed += static_cast<char>('f' + run / 20);
    if (run > 1 && run % 20 != 0) packed += static_cast<char>('F' + run % 20);
    packed += line.front();
    line.remove_prefix(run);
  }
  return packed;
}

// Returns a compressed row. ':' repeats the previous row, and ',' fills the rest of a row with
// zeros.
std::string ZplRow(DriverPdev& pdev, std::string_view row) {
  if (pdev.Param("Flag"_param)) return ":";
  const size_t used = row.find_last_not_of('\0') + 1;
  return CompressZplHexLine(HexText(row.substr(0, used)) + (used < row.size() ? "," : ""));
}

std::string PackBitsRow(std::string_view row) {
  constexpr size_t kLongestRun = 128;
  std::string packed;
  while (!row.empty()) {
    size_t run = RunLength(row, kLongestRun);
    if (run > 1) {
      packed += {static_cast<char>(1 - run), row.front()};
    } else {
      run = std::min<size_t>(std::ranges::adjacent_find(row) - row.begin(), kLongestRun);
      packed.append(1, static_cast<char>(run - 1)).append(row.substr(0, run));
    }
    row.remove_prefix(run);
  }
  return packed;
}

// Writes a row as hexadecimal digits, with '*' or '+' and a count for runs of 0x00 and 0xFF.
std::string RunCodedHexRow(std::string_view row) {
  constexpr size_t kLongestRun = 95;
  std::string packed;
  while (!row.empty()) {
    const bool solid = row.front() == '\0' || row.front() == '\xFF';
    const size_t run = solid ? RunLength(row, kLongestRun) : 1;
    const std::string entry =
        solid && run != 2 ? std::string{row.front() ? '+' : '*', static_cast<char>(run + 31)}
                          : HexText(row.substr(0, run));
    if (packed.size() + entry.size() > kLongestTemplateValue) break;
    packed += entry;
    row.remove_prefix(run);
  }
  return packed;
}

// Replaces control bytes by printable ones. SI and SO switch to them and back, DLE does so for a
// single byte.
std::string PackHexRecord(std::string_view record) {
  constexpr char kShiftOut = 0x0E, kShiftIn = 0x0F, kSingleShift = 0x10;
  const auto isControl = [&](size_t at) {
    return at < record.size() && static_cast<uint8_t>(record[at]) < ' ';
  };
  std::string packed = ";";
  bool controlMode = false;
  for (size_t at = 0; at < record.size(); ++at) {
    if (isControl(at) != controlMode) {
      const bool switches = isControl(at + 1) != controlMode;
      packed += !switches ? kSingleShift : controlMode ? kShiftOut : kShiftIn;
      controlMode ^= switches;
    }
    packed += static_cast<char>(record[at] + (isControl(at) ? ' ' : 0));
  }
  return packed;
}

// Returns a record in the style of Intel HEX. The type is part of the checksum but is not sent.
std::string IntelHexRecord(int32_t address, int32_t type, std::string_view data) {
  std::string record = BigEndianBytes(static_cast<int32_t>(data.size()), 1);
  record.append(BigEndianBytes(address, 2)).append(data);
  record += static_cast<char>(-std::accumulate(record.begin(), record.end(), type));
  return PackHexRecord(record);
}

std::string IntelHexData(DriverPdev& pdev, std::string data, int32_t count, int32_t address,
                         int32_t type) {
  constexpr int32_t kInOrder = 2;
  constexpr size_t kFrameDigits = 10;
  if (!pdev.Param("DrawMode"_param)) {
    address = pdev.Param("CharNum"_param);
    pdev.SetParam("CharNum"_param, address + count);
  }
  RequireFit(count);
  RequireFit(2 * count + kFrameDigits);
  data.resize(count);
  if (type != kInOrder) std::ranges::reverse(data);
  return IntelHexRecord(address, type < kInOrder ? type : 0, data);
}

std::string IntelHexHeader(DriverPdev& pdev, std::string_view, int32_t width, int32_t height) {
  const std::string_view tail = pdev.Param("DrawMode"_param) ? "" : "\x02\x1B";
  std::string data;
  for (const int32_t word :
       {10 + static_cast<int32_t>(tail.size()), height, width, 0, (width - 1) / 8 + 1})
    data += LittleEndianBytes(word, 2);
  return IntelHexRecord(0, 0, data.append(tail));
}

std::string BmpHeader(int32_t imageSize, int32_t width, int32_t height) {
  constexpr int32_t kHeaderSize = 62;
  constexpr int32_t kInfoSize = 40;
  constexpr int32_t kOnePlaneOneBit = 0x10001;
  constexpr int32_t kColours = 2, kBlack = 0, kWhite = 0xFFFFFF;
  std::string header = "BM";
  for (const int32_t field : {kHeaderSize + imageSize, 0, kHeaderSize, kInfoSize, width, height,
                              kOnePlaneOneBit, 0, imageSize, 0, 0, kColours, 0, kBlack, kWhite})
    header += LittleEndianBytes(field, 4);
  return header;
}

constexpr FunctionBinding kBindings[] = {
    Bind<ZplRow>("ZebraLine"),           Bind<PackBitsRow>("BlazeLine"),
    Bind<RunCodedHexRow>("ITLLine"),     Bind<IntelHexData>("INTELHEX"),
    Bind<IntelHexHeader>("INTELHEADER"), Bind<BmpHeader>("BMPHeader"),
};

}  // namespace

std::span<const FunctionBinding> GraphicRowFunctions() {
  return kBindings;
}

}  // namespace thermdrv
