// Sample data for the codecs, the same in every run.
#pragma once

#include <cstdint>
#include <random>
#include <string>
#include <vector>

namespace orv {

// Returns text made of a few thousand different words, which repeat as in a real document.
inline std::vector<uint8_t> SampleText(size_t size) {
  std::mt19937 random(1);
  std::vector<std::string> words(4000);
  for (std::string& word : words)
    for (auto letters = 2 + random() % 8; letters > 0; --letters)
      word += static_cast<char>('a' + (random() % 26) * (random() % 26) / 26);
  std::vector<uint8_t> text;
  while (text.size() < size) {
    const size_t common = 1 + random() % words.size();
    const std::string& word = words[random() % common];
    text.insert(text.end(), word.begin(), word.end());
    text.push_back(random() % 12 ? ' ' : '\n');
  }
  text.resize(size);
  return text;
}

inline std::vector<uint8_t> SampleNoise(size_t size) {
  std::mt19937 random(1);
  std::vector<uint8_t> noise(size);
  for (uint8_t& byte : noise) byte = static_cast<uint8_t>(random());
  return noise;
}

}  // namespace orv
