// The errors that our own printers report as a single letter.
#pragma once

#include <cstdint>
#include <utility>

namespace platform {

// The English text for a letter, null for an unknown one. The desktop side translates it.
constexpr const char* PrinterErrorText(int32_t letter) {
  constexpr std::pair<char, const char*> kErrors[] = {
      {'A', "Applicator error"},
      {'B', "Protocol error"},
      {'C', "Memory card error"},
      {'D', "Printhead open"},
      {'E', "No label found"},
      {'F', "Out of ribbon"},
      {'G', "PPP reload required"},
      {'H', "Heating voltage problem"},
      {'M', "Cutter jammed"},
      {'N', "Label material too thick"},
      {'O', "Out of memory"},
      {'P', "Out of paper"},
      {'R', "Ribbon detected in thermal direct mode"},
      {'S', "Ribbon saver malfunction"},
      {'V', "Input buffer overflow"},
      {'W', "Printhead overheated"},
      {'X', "External I/O error"},
      {'Y', "Printhead error"},
      {'Z', "Printhead damaged"},
      {'a', "Applicator not in upper position"},
      {'b', "Applicator not in lower position"},
      {'c', "Vacuum plate is empty"},
      {'d', "Label not deposit"},
      {'e', "Host stop / error"},
      {'f', "Reflective sensor blocked"},
      {'g', "Tamp pad 90 deg error"},
      {'h', "Tamp pad 0 deg error"},
      {'i', "Table not in front position"},
      {'j', "Table not in rear position"},
      {'k', "Head lifted"},
      {'l', "Head down"},
      {'m', "Scanresult negative"},
      {'n', "Network error"},
      {'o', "Compressed air error"},
      {'r', "RFID error"},
      {'s', "System fault"},
      {'u', "USB error"},
      {'x', "Stacker full"},
  };
  for (const auto& [known, text] : kErrors)
    if (known == letter) return text;
  return nullptr;
}

}  // namespace platform
