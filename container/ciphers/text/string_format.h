// The numbered encodings in which bytes are shown as text.
#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace orv {

class EStringFormat : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// A text format for bytes, such as Base64.
class TStringFormat {
 public:
  virtual ~TStringFormat() = default;
  virtual std::string_view Name() const = 0;
  virtual int Format() const = 0;

  virtual std::string StrTo(std::string_view bytes) const = 0;
  virtual std::string ToStr(std::string_view text) const = 0;

  // Returns whether `value` can be decoded, or encoded if `toStr` is false.
  virtual bool IsValid(std::string_view value, bool toStr) const = 0;
};

inline constexpr int kFormatCopy = 1;
inline constexpr int kFormatHex = 16;
inline constexpr int kFormatHexLower = 1016;
inline constexpr int kFormatMime64 = 4196;
inline constexpr int kFormatUu = 21845;
inline constexpr int kFormatXx = 22616;
inline constexpr int kFormatDefault = -1;

// Returns null for an unknown number.
std::shared_ptr<const TStringFormat> StringFormat(int format);
std::vector<std::shared_ptr<const TStringFormat>> GetStringFormats();

// Registers formats. Each replaces a registered one with the same number.
void RegisterStringFormats(std::vector<std::shared_ptr<const TStringFormat>> formats);

int DefaultStringFormat();
// An unknown number sets kFormatMime64.
void SetDefaultStringFormat(int format);

// Convert bytes to text and text to bytes. Throw EStringFormat for an unknown format and for
// invalid input. The result is empty for an empty value and for the format 0.
std::string StrToFormat(std::string_view bytes, int format);
std::string FormatToStr(std::string_view text, int format);
std::string ConvertFormat(std::string_view text, int fromFormat, int toFormat);

// Return whether a text can be decoded, and whether bytes can be encoded.
bool IsValidFormat(std::string_view text, int format);
bool IsValidAnsiString(std::string_view bytes, int format);

}  // namespace orv
