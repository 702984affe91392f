#include "driver/modeldb/loading/rfid_types.h"

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr size_t kLongestName = 31;

// Reads 16-bit numbers.
class WordReader {
 public:
  explicit WordReader(const ModelSection& section) : FSection(section) {}
  int16_t operator()(std::string_view key, int32_t missing = 0) const {
    return static_cast<int16_t>(FSection.Number(key, missing));
  }

 private:
  const ModelSection& FSection;
};

RfidTagType LoadTagType(const ModelSection& section) {
  const WordReader word(section);
  RfidTagType tag;
  tag.Id = word("ID");
  tag.Flags = word("Flags");
  tag.BlockFlags = word("BlockFlags");
  if (tag.BlockFlags == 0) tag.BlockFlags = 255;
  tag.Blocks = word("Blocks");
  tag.ReservedBlocks = word("ReservedBlocks");
  tag.BlockSize = word("BlockSize");
  tag.UseAntenna = word("UseAntenna");
  base::SetText(tag.Name, section.Text("Name", kLongestName));
  tag.ReservedBlocksStartPos = word("ReservedBlocksStartPos");
  tag.MaxRetryNumber = word("MaxRetryNumber", 1);
  tag.SetupFlags = section.Number("SetupFlags", 1);
  tag.SetupFlagsDefaultValues = section.Number("SetupFlagsDefaultValues", 1);
  tag.MaxTagsToStop = word("MaxTagsToStop", -1);
  tag.Two = 2;
  tag.DefTagsToStop = word("DefTagsToStop");
  tag.DefRetryNumber = word("DefRetryNumber");
  tag.ElementFormat = word("ElementFormat");
  tag.DefElementFormat = word("DefElementFormat");
  tag.DefBlockFlag = word("DefBlockFlag");
  tag.CustomEpcTypeTable1 = section.Number("CustomEpcTypeTable1");
  tag.CustomEpcTypeTable2 = section.Number("CustomEpcTypeTable2");
  tag.TagPictureID = word("TagPictureID");
  tag.SupportedDataFields = section.Number("SupportedDataFields");
  tag.ReadStoreFlags = word("ReadStoreFlags");
  tag.DefaultPowerAttenuation = word("DefaultPowerAttenuation");
  base::SetText(tag.UniqueIDValue, section.Text("UniqueIDValue", kLongestName));
  for (int i = 0; i < 4; ++i) {
    tag.BlockLocks[i].Start = word(AppendNumber("BlockLockStart", i + 1));
    tag.BlockLocks[i].Stop = word(AppendNumber("BlockLockStop", i + 1));
  }
  return tag;
}

RfidFieldType LoadFieldType(const ModelSection& section, size_t index) {
  const WordReader word(section);
  RfidFieldType field;
  field.Index = static_cast<int16_t>(index);
  field.BlocksCount = word("BlocksCount");
  field.BlockSize = word("BlockSize");
  field.FieldTypeID = section.Number("FieldTypeID");
  base::SetText(field.FieldName, section.Text("FieldName", kLongestName));
  field.ReadFieldDataType = word("ReadFieldDataType");
  field.ReadDefFieldDataType = word("ReadDefFieldDataType");
  field.WriteFieldDataType = word("WriteFieldDataType");
  field.WriteDefFieldDataType = word("WriteDefFieldDataType");
  field.ReadSupport = word("ReadSupport");
  field.OptionsFlags = word("OptionsFlags");
  field.ReadStoreFieldDataType = word("ReadStoreFieldDataType");
  field.ReadStoreDefFieldDataType = word("ReadStoreDefFieldDataType");
  field.DefMultiBlockLockMinimum = word("DefMultiBlockLockMinumum", 1);  // spelt so in the models
  field.DefMultiBlockLockMaximum =
      word("DefMultiBlockLockMaximum", field.BlocksCount * field.BlockSize);
  return field;
}

}  // namespace

std::array<RfidTagType, 25> LoadRfidDefinitions(const ModelSource& source) {
  std::array<RfidTagType, 25> tags{};
  auto next = tags.begin();
  for (size_t i = 1; i <= tags.size(); ++i) {
    const ModelSection section(source, AppendNumber("RFID", static_cast<int>(i)));
    if (section.Number("ID") != 0) *next++ = LoadTagType(section);
  }
  return tags;
}

std::vector<RfidFieldType> LoadRfidFieldTypes(const ModelSource& source) {
  constexpr int kMostFields = 9;
  std::vector<RfidFieldType> fields;
  for (int i = 1; i <= kMostFields; ++i) {
    const ModelSection section(source, AppendNumber("RFIDFIELDTYPE", i));
    if (section.Number("FieldTypeID") != 0) fields.push_back(LoadFieldType(section, fields.size()));
  }
  return fields;
}

}  // namespace thermdrv
