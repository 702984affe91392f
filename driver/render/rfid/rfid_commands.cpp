#include "driver/render/rfid/rfid_commands.h"

#include <algorithm>
#include <optional>
#include <span>
#include <tuple>
#include <vector>

#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/element_params.h"
#include "driver/render/elements/graphic_numbers.h"
#include "driver/render/elements/model_escapes.h"

namespace thermdrv {
namespace {

using Blocks = std::vector<RfidBlock>;

Blocks Present(std::span<const std::string> stored) {
  Blocks blocks;
  for (const std::string& bytes : stored)
    if (!bytes.empty()) blocks.emplace_back(bytes);
  return blocks;
}

// Sets the parameters for an EPC. Behind the headers 0x30 to 0x3F there are three bits for the
// filter and three for the partition.
void LoadEpcParams(DriverPdev& pdev, std::string_view epc) {
  const bool partitioned = epc.size() > 1 && (epc[0] & 0xF0) == 0x30;
  const int32_t bits = partitioned ? static_cast<uint8_t>(epc[1]) : 0;
  pdev.SetParams({{"EPCfilter"_param, bits >> 5}, {"EPCpartition"_param, bits >> 2 & 7}});
}

void LoadPlaceParams(DriverPdev& pdev, const RfidBlock& block) {
  pdev.SetParams({{"ID"_param, block.TagType()},
                  {"offset"_param, block.Offset()},
                  {"Size"_param, block.Size()},
                  {"RetryNum"_param, block.RetryNum()},
                  {"RFIDFlags"_param, block.Flags()}});
}

void LoadRfidFieldParams(DriverPdev& pdev, const RfidBlock& block) {
  LoadPlaceParams(pdev, block);
  pdev.SetParams({{"Flag"_param, block.Flag()},
                  {"Locked"_param, block.LockMode()},
                  {"Switch12"_param, block.LockStart()},
                  {"Switch14"_param, block.LockLength()}});
}

bool HasTemplate(const DriverPdev& pdev, int slot) {
  return !pdev.Model->Escapes[slot].empty();
}

// Returns whether the commands wait in the queue. They do so when there are several passes, unless
// they belong to the header of the first one.
bool QueuesBlocks(DriverPdev& pdev) {
  constexpr int32_t kAlwaysQueues = 1110;
  const bool inFirstHeader = pdev.Param("RFIDWritePos"_param) == 1 && pdev.CurrentPass == 0;
  return PassCount(pdev) > 1 && (!inFirstHeader || pdev.PrinterType() == kAlwaysQueues);
}

void SendRfidField(DriverPdev& pdev, bool namesVariable) {
  const bool exported = pdev.LabelProgramJob && pdev.LabelProgramMode != kExportGeneral &&
                        (namesVariable || pdev.Rfid.Field(1).NamesVariable());
  if (exported && HasTemplate(pdev, "RFIDBlockExp"_slot)) {
    SendModelEscape(pdev, "RFIDBlockExp"_slot);
    return;
  }
  for (const int slot : {"RFIDBlock"_slot, "RFIDBlock2"_slot, "RFIDBlock3"_slot}) {
    if (slot != "RFIDBlock"_slot && !HasTemplate(pdev, slot)) continue;
    QueuesBlocks(pdev) ? EmitElementEscape(pdev, slot, kTextElement) : SendModelEscape(pdev, slot);
  }
}

// Combines neighbouring blocks with the same settings in one command, if the model supports that.
class BlockMerger {
 public:
  BlockMerger(DriverPdev& pdev, int32_t blockLength)
      : FPdev(pdev),
        FBlockLength(std::max(blockLength, 0)),
        FLimit(pdev.Param("RFIDOptimize"_param)),
        FFillsWithZeros(pdev.Family() == 202 && pdev.Param("Switch7"_param)) {}

  // Adds a block. A block that cannot be merged with those before it is sent alone on purpose, so
  // the next block starts a new run. If blocks are filled up with zeros, it starts the new run
  // itself.
  void Add(const RfidBlock& block) {
    const bool breaksRun = FFirst && !Continues(block);
    if (breaksRun) Flush();
    if (!FFirst) FFirst = block;
    FData += block.Data();
    ++FCount;
    if (FFillsWithZeros)
      FData.resize(std::max(FData.size(), FCount * FBlockLength));
    else if (breaksRun)
      Flush();
  }

  void Flush() {
    if (!FFirst) return;
    LoadRfidFieldParams(FPdev, FFirst);
    FPdev.SetPageData(FData);
    SendRfidField(FPdev, FFirst.NamesVariable());
    FFirst = RfidBlock();
    FData.clear();
    FCount = 0;
  }

 private:
  static auto SettingsOf(const RfidBlock& block) {
    return std::tuple(block.RetryNum(), block.Size(), block.Flag(), block.LockMode(),
                      block.Flags());
  }

  bool Continues(const RfidBlock& block) const {
    const size_t length = block.Data().size();
    const bool aligned = FData.size() == FCount * FBlockLength &&
                         block.Offset() == FFirst.Offset() + static_cast<int64_t>(FCount);
    const bool fits = FLimit == 1 || static_cast<int64_t>(FData.size() + FBlockLength) < FLimit;
    return aligned && fits && SettingsOf(block) == SettingsOf(FFirst) &&
           (FFillsWithZeros ? length > 0 : length == FBlockLength);
  }

  DriverPdev& FPdev;
  const size_t FBlockLength;
  // The maximum number of bytes in a command; 1 means none, 0 means that blocks are never merged.
  const int32_t FLimit;
  const bool FFillsWithZeros;
  RfidBlock FFirst;
  std::string FData;
  size_t FCount = 0;
};

// In one family the tag's commands take up three numbers of graphics.
void ReserveGraphicNumbers(DriverPdev& pdev) {
  constexpr int32_t kNumbersTagCommands = 204;
  if (pdev.Family() != kNumbersTagCommands) return;
  pdev.SetParam("RFIDNum"_param, FindPageGraphicByKey(pdev, 9001).Number);
  FindPageGraphicByKey(pdev, 9002);
  FindPageGraphicByKey(pdev, 9003);
}

void LoadWriteParams(DriverPdev& pdev, const RfidTagType* tagOfBlocks) {
  constexpr int64_t kSchemeAt = 4;
  pdev.SetParam("CharNum"_param, ElementNumber(pdev) + 1);
  ReserveGraphicNumbers(pdev);
  const int32_t size = pdev.Param("Size"_param);
  if (SetTagJobParams(pdev)) {
    // In this case, the field "Size" of the job's record is an offset.
    const RfidTagRecord& job = pdev.RfidJobRecord;
    pdev.SetParams({{"ID"_param, job.TagType},
                    {"offset"_param, job.Size},
                    {"Size"_param, size},
                    {"Flag"_param, 1}});
    if (const RfidTagType* tag = FindRfidTagType(pdev, job.TagType))
      pdev.SetParam("RFIDBlockSize"_param, tag->BlockSize);
  }
  pdev.SetParams({{"EpcEncodingType"_param, RfidRecord(pdev.Rfid.EpcTable).Word(kSchemeAt)},
                  {"ReservedBlocks"_param,
                   tagOfBlocks ? std::max<int32_t>(tagOfBlocks->ReservedBlocks, 0) : 0}});
}

int32_t BlockLength(const Blocks& blocks, const Blocks& areas, const RfidTagType* tag) {
  if (!areas.empty()) return std::ranges::max(areas, {}, &RfidBlock::DataLength).DataLength();
  return tag ? tag->BlockSize : blocks.front().DataLength();
}

void SendRfidStart(DriverPdev& pdev, const Blocks& blocks, const Blocks& areas,
                   const RfidTagType* tag) {
  constexpr int16_t kHoldsEpc = 0x08;
  LoadRfidFieldParams(pdev, blocks.empty() ? areas.back() : blocks.front());
  pdev.PageData = {};
  if (tag) pdev.SetParam("RFIDInfo"_param, tag->Flags);
  if (tag && tag->Flags & kHoldsEpc) LoadEpcParams(pdev, blocks.front().Data());
  SendModelEscape(pdev, "RFIDStart"_slot);
}

void SendRfidBlocks(DriverPdev& pdev, const Blocks& blocks, int32_t blockLength) {
  BlockMerger merger(pdev, blockLength);
  for (const RfidBlock& block : blocks) merger.Add(block);
  merger.Flush();
  pdev.SetParam("ID"_param, blocks.back().TagType());
  SendModelEscape(pdev, "RFIDEnd"_slot);
}

}  // namespace

void LoadRfidJobParams(DriverPdev& pdev) {
  for (const int number :
       {"ID"_param, "Flag"_param, "Size"_param, "offset"_param, "RetryNum"_param, "RFIDFlags"_param,
        "RFIDInfo"_param, "TagsToStop"_param, "RFIDBlockSize"_param})
    pdev.SetParam(number, 0);
  if (SetTagJobParams(pdev)) {
    pdev.SetParams({{"ID"_param, pdev.RfidJobRecord.TagType}, {"Flag"_param, 1}});
    SelectRfidTag(pdev, pdev.RfidJobRecord.TagType);
  }
  const Blocks blocks = Present(pdev.Rfid.IndexedBlocks);
  for (const RfidBlock& block : blocks) {
    LoadPlaceParams(pdev, block);
    pdev.SetParam("Flag"_param, 1);
    SelectRfidTag(pdev, block.TagType());
  }
  const auto withData = std::ranges::find_if(blocks, &RfidBlock::DataLength);
  if (withData != blocks.end()) LoadEpcParams(pdev, withData->Data());
}

void SendRfidWrite(DriverPdev& pdev) {
  const Blocks blocks = Present(pdev.Rfid.IndexedBlocks);
  const Blocks areas = Present(pdev.Rfid.FieldBlocks);
  const RfidTagType* tag =
      blocks.empty() ? nullptr : FindRfidTagType(pdev, blocks.front().TagType());
  LoadWriteParams(pdev, tag);
  if (blocks.empty() && areas.empty()) return;

  SendRfidStart(pdev, blocks, areas, tag);
  if (blocks.empty())
    SendRfidField(pdev, false);
  else
    SendRfidBlocks(pdev, blocks, BlockLength(blocks, areas, tag));
  if (!areas.empty()) SendModelEscape(pdev, "RFIDEnd"_slot);
  if (pdev.CurrentPass >= PassCount(pdev) - 1) pdev.Rfid.IndexedBlocks = {};
}

void SendRfidRead(DriverPdev& pdev) {
  constexpr int32_t kNoFormat = 128;
  if (pdev.FieldFlags != 0) {
    pdev.SetParam("Flag"_param, pdev.FieldFlags);
    SendModelEscape(pdev, "RFIDReadData"_slot);
  }
  const MonitorCountInfo& store = pdev.MonitorCountRecord;
  if (store.StoreFields == 0) return;
  // The formats are stored in the order of the mask's set bits.
  pdev.SetParams(
      {{"RFIDStoreField"_param, store.StoreFields},
       {"RFIDStoreFormat"_param, store.StoreFields & 0xFF ? store.StoreFormats[0] : kNoFormat}});
  SendModelEscape(pdev, "RFIDReadStore"_slot);
}

}  // namespace thermdrv
