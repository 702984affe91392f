#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/matrix/aztec/message.h"
#include "barcode/matrix/aztec/symbol.h"
#include "barcode/matrix/reed_solomon.h"

namespace barq {
namespace {

using namespace aztec;

constexpr size_t kMaxCharacters = 3833;
constexpr size_t kMinCheckWords = 3;
constexpr int kDefaultPercentage = 23;

const GaloisField& FieldOf(int wordBits) {
  static const GaloisField k4(16, 19);
  static const GaloisField k6(64, 67);
  static const GaloisField k8(256, 301);
  static const GaloisField k10(1024, 1033);
  static const GaloisField k12(4096, 4201);
  return wordBits == 4 ? k4 : wordBits == 6 ? k6 : wordBits == 8 ? k8 : wordBits == 10 ? k10 : k12;
}

void AppendCheckWords(std::vector<uint16_t>& words, size_t total, int wordBits) {
  const auto check = ReedSolomon(FieldOf(wordBits), total - words.size(), 1).CheckWords(words);
  words.insert(words.end(), check.begin(), check.end());
}

// Splits the message into codewords. A codeword must not consist of equal bits, so such a word gets
// an additional bit of the other kind.
std::vector<uint16_t> doBitStreamEncoding(const BitString& message, int wordBits) {
  std::vector<uint16_t> words;
  const uint32_t allButLast = (1u << wordBits) - 2;
  size_t position = 0;
  while (position < message.Size()) {
    uint32_t word = message.Value(position, wordBits);
    const size_t left = message.Size() - position;
    if (left < static_cast<size_t>(wordBits)) word |= (1u << (wordBits - left)) - 1;
    position += wordBits;
    const uint32_t head = word & allButLast;
    if (head == 0 || head == allButLast) {
      word = head == 0 ? 1 : allButLast;
      --position;
    }
    words.push_back(static_cast<uint16_t>(word));
  }
  return words;
}

BitString genModeMsg(const SymbolSize& size, size_t dataWords) {
  BitString bits;
  bits.Put(size.Layers - 1, size.Compact ? 2 : 5);
  bits.Put(static_cast<uint32_t>(dataWords - 1), size.Compact ? 6 : 11);
  std::vector<uint16_t> words;
  for (size_t i = 0; i < bits.Size(); i += 4)
    words.push_back(static_cast<uint16_t>(bits.Value(i, 4)));
  const size_t dataCount = words.size();
  AppendCheckWords(words, size.Compact ? 7 : 10, 4);
  for (size_t i = dataCount; i < words.size(); ++i) bits.Put(words[i], 4);
  return bits;
}

// Returns the smallest symbol that holds the message and the requested share of check codewords.
ModuleGrid doAztCalculation(const BitString& message, int percentage) {
  const size_t dataShare = 100 - percentage;
  for (int layers = 1; layers <= kMaxLayers; ++layers) {
    for (const bool compact : {true, false}) {
      if (compact && layers > kMaxCompactLayers) continue;
      const SymbolSize size{layers, compact};
      const size_t wordBits = size.WordBits();
      const size_t needed = message.Size() * 100 / dataShare + 300 / dataShare * wordBits;
      if (needed > size.Words() * wordBits) continue;
      std::vector<uint16_t> words = doBitStreamEncoding(message, size.WordBits());
      const size_t dataWords = words.size();
      if (dataWords > size.MaxDataWords() || dataWords + kMinCheckWords > size.Words()) continue;
      AppendCheckWords(words, size.Words(), size.WordBits());
      return drawAztSymbol(size, genModeMsg(size, dataWords), words);
    }
  }
  throw EncodeError{};
}

// Light modules are 1 here and dark ones 0, unlike in the other matrix symbologies.
int32_t male_aztec(std::u16string_view text, uint16_t* words, int32_t percentage) {
  if (percentage == -1) percentage = kDefaultPercentage;
  if (text.empty() || text.size() > kMaxCharacters || percentage < 0 || percentage > 99)
    throw EncodeError{};
  WriteModules(doAztCalculation(doMessageencoding(text), percentage), words, 0);
  return 0;
}

}  // namespace
}  // namespace barq

int32_t aztec_Barcode(const char16_t* data, uint16_t* words, int32_t percentage) {
  return barq::ResultOf([&] { return barq::male_aztec(barq::DataOf(data), words, percentage); });
}
