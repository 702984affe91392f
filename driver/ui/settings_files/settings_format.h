// Names and encodings that the export and import of settings files (".drs") share.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace thermui {

inline constexpr char kFileInfo[] = "FileInfo";
inline constexpr char kSettingsFileType[] = "Driver Configuration File";
inline constexpr char kFamilyKey[] = "Printer Type";  // not the capability PrinterType
inline constexpr char kParameters[] = "Parameters";
inline constexpr char kCustomEscape[] = "Custom Escape";
inline constexpr size_t kLongestEncodedValue = 31999;

// The printer's switches that are exported. ForceDriverSettings is imported too, but never
// exported.
inline constexpr const char* kExportedSwitches[] = {"UseVectorFonts", "SubstituteLines", "NumZeros",
                                                    "SpoolMode", "OptimizeTextOutput"};

// Thrown for a value that cannot be exported or imported unchanged; what() is the value's key.
class ESettingsValue : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Returns the prefix with the number, for example "PAPER12".
std::string Numbered(std::string_view prefix, int64_t number);

// Writes bytes that cannot be in a line of text as a backslash and two hexadecimal digits;
// UnescapeBytes reverses this.
std::string EscapeBytes(std::string_view bytes);
std::string UnescapeBytes(std::string_view text);

}  // namespace thermui
