// What the writer and the reader of settings files (".drs") agree on.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace thermui {

inline constexpr char kFileInfo[] = "FileInfo";
inline constexpr char kSettingsFileType[] = "Driver Configuration File";
inline constexpr char kFamilyKey[] = "Printer Type";
inline constexpr char kParameters[] = "Parameters";
inline constexpr char kCustomEscape[] = "Custom Escape";
inline constexpr size_t kLongestEncodedValue = 31999;

// The printer's switches that are written. ForceDriverSettings is only read.
inline constexpr const char* kExportedSwitches[] = {"UseVectorFonts", "SubstituteLines", "NumZeros",
                                                    "SpoolMode", "OptimizeTextOutput"};

// A value that cannot be carried over as it is; what() is its key.
class ESettingsValue : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// "PAPER" and 12 give "PAPER12".
std::string Numbered(std::string_view prefix, int64_t number);

// Bytes that a line of text cannot hold are a backslash and two hexadecimal digits.
std::string EscapeBytes(std::string_view bytes);
std::string UnescapeBytes(std::string_view text);

}  // namespace thermui
