#include "barcode/databar/expanded_data.h"

#include <algorithm>

#include "barcode/gs1/compaction.h"
#include "barcode/gs1/packed_date.h"

namespace barq::databar {
namespace {

constexpr size_t kFewestCharacters = 3;
constexpr size_t kMostCharacters = 21;

// Returns the capacity of the smallest symbol that holds `bits` bits, or 0 when none does. The
// check character needs a place too, and no row may hold a single character.
size_t CapacityFor(size_t bits, size_t segmentsPerRow) {
  size_t characters =
      std::max(kFewestCharacters, (bits + kBitsPerCharacter - 1) / kBitsPerCharacter);
  if ((characters + 1) % segmentsPerRow == 1) ++characters;
  return characters <= kMostCharacters ? characters * kBitsPerCharacter : 0;
}

class Packer {
 public:
  explicit Packer(std::string_view text) : FText(text) {}

  // Writes the encodation method and its fixed fields. The rest of the text is compacted later.
  void PutMethod(BitString& bits) {
    FBits = &bits;
    if (!HasArticle()) {
      bits.Put(0b00, 2);
      return PutLengthField();
    }
    if (FText[2] == '9' && (PutWeight() || PutPrice())) return;
    bits.Put(0b1, 1);
    PutLengthField();
    bits.Put(FText[2] - '0', 4);
    PutArticle(16);
  }

  std::string_view Rest() const { return FText; }

  // Stores the number of characters, which readers cannot know from the method.
  void FillLengthField(size_t characters) const {
    if (FLengthField == 0) return;
    FBits->Set(FLengthField, (characters + 1) % 2 == 1);
    FBits->Set(FLengthField + 1, characters >= 14);
  }

 private:
  bool HasArticle() const {
    return FText.size() >= 16 && FText.starts_with("01") &&
           FText.find_first_not_of("0123456789") >= 16;
  }

  void PutLengthField() {
    FLengthField = FBits->Size();
    FBits->Put(0, 2);
  }

  // Writes the twelve digits of the article number that are not known from the method. Encoding
  // continues at `next`.
  void PutArticle(size_t next) {
    for (size_t digit = 3; digit < 15; digit += 3)
      FBits->Put(*NumberOf(FText.substr(digit, 3)), 10);
    FText.remove_prefix(next);
  }

  // Writes a net weight in its own short form, with or without a date.
  bool PutWeight() {
    if (FText.size() != 26 && FText.size() != 34) return false;
    const std::string_view identifier = FText.substr(16, 4);
    const std::optional<uint32_t> weight = NumberOf(FText.substr(20, 6));
    if (!weight) return false;

    const auto putShort = [&](uint32_t method, uint32_t value) {
      FBits->Put(method, 4);
      PutArticle(FText.size());
      FBits->Put(value, 15);
      return true;
    };
    if (FText.size() == 26) {
      if (identifier == "3103" && *weight < 32768) return putShort(0b0100, *weight);
      if (identifier == "3202" && *weight < 10000) return putShort(0b0101, *weight);
      if (identifier == "3203" && *weight < 22768) return putShort(0b0101, *weight + 10000);
    }

    const bool isKilograms = identifier.starts_with("310");
    if ((!isKilograms && !identifier.starts_with("320")) || *weight > 99999) return false;
    uint32_t dateKind = 0;
    uint32_t date = kNoDate;
    if (FText.size() == 34) {
      constexpr std::string_view kDates[] = {"11", "13", "15", "17"};
      const auto* const kind = std::find(std::begin(kDates), std::end(kDates), FText.substr(26, 2));
      const std::optional<uint32_t> packed = PackedDate(FText.substr(28));
      if (kind == std::end(kDates) || !packed) return false;
      dateKind = static_cast<uint32_t>(kind - std::begin(kDates));
      date = *packed;
    }
    const uint32_t value = (identifier[3] - '0') * 100000 + *weight;
    FBits->Put(0b0111, 4);
    FBits->Put(dateKind, 2);
    FBits->Put(isKilograms ? 0 : 1, 1);
    PutArticle(FText.size());
    FBits->Put(value, 20);
    FBits->Put(date, 16);
    return true;
  }

  // Writes a price, with or without a currency.
  bool PutPrice() {
    const bool hasCurrency = FText.substr(16, 3) == "393";
    if (!hasCurrency && FText.substr(16, 3) != "392") return false;
    const size_t amount = hasCurrency ? 23 : 20;
    if (FText.size() <= amount || FText[19] < '0' || FText[19] > '3') return false;
    const std::optional<uint32_t> currency = NumberOf(FText.substr(20, amount - 20));
    if (!currency) return false;
    const uint32_t decimals = FText[19] - '0';
    FBits->Put(hasCurrency ? 0b01101 : 0b01100, 5);
    PutLengthField();
    PutArticle(amount);
    FBits->Put(decimals, 2);
    if (hasCurrency) FBits->Put(*currency, 10);
    return true;
  }

  std::string_view FText;
  BitString* FBits = nullptr;
  size_t FLengthField = 0;  // never 0, because the field is not the first bit
};

}  // namespace

std::optional<BitString> PackExpanded(std::string_view text, size_t segmentsPerRow, bool linkage) {
  if (!check2DData(text)) return std::nullopt;
  BitString bits;
  bits.Put(linkage, 1);
  Packer packer(text);
  packer.PutMethod(bits);
  const auto capacity = [&](size_t used) { return CapacityFor(used, segmentsPerRow); };
  if (!Compactor(bits, capacity).Run(packer.Rest())) return std::nullopt;
  packer.FillLengthField(bits.Size() / kBitsPerCharacter);
  return bits;
}

}  // namespace barq::databar
