#include "monitors/language/brands/mectec/mectec_frames.h"

#include <algorithm>
#include <utility>
#include "monitors/language/brands/reply_text.h"

namespace vlm {
namespace {

using Fields = std::span<const MectecFieldItem>;
using Frames = std::vector<MectecFrame>;

// Adds the checksum and the end of the frame. The first byte is the STX or a placeholder for it.
std::string Sealed(std::string_view text) {
  return std::string(text) + MectecChecksum(Slice(text, 1)) + '\r';
}

class LineFrame {
 public:
  explicit LineFrame(std::string_view echo) : FEcho(echo), FHead("\0020" + std::string(echo)) {}

  bool IsEmpty() const { return FLines.empty(); }
  // Adds a line to the frame. Returns false when the line is empty or does not fit.
  bool Add(std::string_view line) {
    if (line.empty() || !Fits(line)) return false;
    FLines.append(line) += '\n';
    return true;
  }
  // Adds a line, in a new frame if this one is full. A line that does not fit in any frame is left
  // out.
  void AddOrContinue(std::string_view line, Frames& frames) {
    if (Add(line)) return;
    if (!IsEmpty()) frames.push_back(Finish());
    if (Fits(line)) FLines.append(line) += '\n';
  }
  MectecFrame Finish(uint32_t pause = 0) {
    if (!IsEmpty()) FLines.pop_back();
    return {Sealed(FHead + std::exchange(FLines, {})), FEcho, pause};
  }

 private:
  bool Fits(std::string_view line) const {
    return FHead.size() + FLines.size() + line.size() + 1 <= 248;
  }

  const std::string_view FEcho;
  const std::string FHead;
  std::string FLines;
};

void AddTextsAndGraphicNames(Fields fields, Frames& frames) {
  LineFrame names("0A"), contents("0D");
  for (const MectecFieldItem& field : fields)
    if (field.Kind == TextRecord || field.Kind == GraphicRecord)
      names.AddOrContinue(field.Name, frames);
  if (!names.IsEmpty()) frames.push_back(names.Finish());
  frames.push_back({"\00200C0D3\r", "0C"});
  int graphics = 0;
  for (const MectecFieldItem& field : fields) {
    if (field.Kind == TextRecord) contents.AddOrContinue(field.Data, frames);
    if (field.Kind == GraphicRecord) contents.AddOrContinue(std::to_string(graphics++), frames);
  }
  if (!contents.IsEmpty()) frames.push_back(contents.Finish(200));
}

void AddGraphics(Fields fields, Frames& frames) {
  int number = 0;
  for (const MectecFieldItem& field : fields) {
    if (field.Kind != GraphicRecord) continue;
    frames.push_back(
        {Sealed("\00203BT2N" + std::to_string(number) + (number == 0 ? "L0" : "")), "3B"});
    frames.push_back({field.Data + MectecChecksum(field.Data), "3B"});
    ++number;
  }
}

void AddBarcodes(Fields fields, Frames& frames) {
  if (std::ranges::find(fields, BarcodeRecord, &MectecFieldItem::Kind) == fields.end()) return;
  LineFrame names("0B"), contents("0E");
  for (const MectecFieldItem& field : fields) {
    if (field.Kind != BarcodeRecord) continue;
    names.Add(field.Name);
    contents.Add(field.Data);
  }
  frames.push_back(names.Finish());
  frames.push_back(contents.Finish());
}

void AddDatesAndTimes(Fields fields, Frames& frames) {
  for (const MectecFieldItem& field : fields) {
    if (field.Kind != DateTimeRecord) continue;
    frames.push_back({Sealed(field.Name), field.Data.empty() ? "11" : "10"});
    if (!field.Data.empty()) frames.push_back({Sealed(field.Data), "10"});
  }
}

// Adds the counter. The coder has only one, so the last counter field of the label is used.
void AddCounter(Fields fields, Frames& frames) {
  constexpr size_t kNameFrameSize = 27;
  std::string bytes;
  for (const MectecFieldItem& field : fields)
    if (field.Kind == CounterRecord)
      bytes = Sealed("\002012" + field.Name) + (field.Data.empty() ? "" : Sealed(field.Data));
  if (!bytes.empty()) frames.push_back({bytes.substr(0, kNameFrameSize), "12"});
  if (bytes.size() > kNameFrameSize) frames.push_back({bytes.substr(kNameFrameSize), "13"});
}

}  // namespace

std::string MectecChecksum(std::string_view bytes) {
  constexpr char kDigits[] = "0123456789ABCDEF";
  uint8_t sum = 0;
  for (const char byte : bytes) sum += static_cast<uint8_t>(byte);
  return {kDigits[sum >> 4], kDigits[sum & 15]};
}

Frames MectecLabelFrames(Fields fields, std::string_view quantity) {
  Frames frames{{"\0020090C9\r", "09"}};
  AddTextsAndGraphicNames(fields, frames);
  AddGraphics(fields, frames);
  AddBarcodes(fields, frames);
  AddDatesAndTimes(fields, frames);
  AddCounter(fields, frames);
  frames.push_back(
      {std::string(quantity) + MectecChecksum(Slice(UpToZero(quantity), 1)) + '\r', "1B"});
  return frames;
}

}  // namespace vlm
