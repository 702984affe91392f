#include "driver/render/fonts/field_capture.h"

#include <algorithm>

#include "base/text.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/text/field_markers.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {
namespace {

using namespace platform;

constexpr size_t kNone = std::string::npos;

std::optional<char16_t> CharacterOf(const FD_GLYPHSET* glyphs, char16_t index) {
  if (!glyphs) return std::nullopt;
  for (const WCRUN& run : glyphs->awcrun)
    if (const auto found = std::ranges::find(run.phg, index); found != run.phg.end())
      return static_cast<char16_t>(run.wcLow + (found - run.phg.begin()));
  return std::nullopt;
}

std::u16string CharactersOf(std::u16string_view glyphIndexes, const FD_GLYPHSET* glyphs) {
  // Some applications pass control characters as negative glyph indexes, counted back from the
  // blank.
  constexpr char16_t kFirstControlIndex = 0xFFE1;
  std::u16string text;
  for (const char16_t index : glyphIndexes) {
    if (const auto character = CharacterOf(glyphs, index))
      text += *character;
    else if (index >= kFirstControlIndex)
      text += static_cast<char16_t>(index + u' ');
  }
  return text;
}

std::string AnsiText(DriverPdev& pdev, const STROBJ& run, const FONTOBJ& font) {
  std::string text = base::EncodeBytes(run.pwszOrg);
  const bool readsIndexes = pdev.Family() == 201 || pdev.Family() == 508;
  if (!(run.flAccel & SO_GLYPHINDEX_TEXTOUT) || !readsIndexes || FieldMarkers(pdev).Content(text))
    return text;
  return base::EncodeBytes(CharactersOf(run.pwszOrg, font.GlyphSet));
}

// Returns the position behind the end marker that follows `from`, or kNone.
size_t AfterEndMarker(std::string_view text, const FieldMarkers& markers, size_t from) {
  const size_t at = text.find(markers.End, from);
  return at == kNone ? kNone : at + markers.End.size();
}

TextObject WithText(TextObject object, std::string_view text) {
  object.Text = text;
  return object;
}

}  // namespace

std::optional<FieldDataText> DetectFieldDataText(DriverPdev& pdev, const STROBJ& run,
                                                 const FONTOBJ& font) {
  if (!HasFieldDataMarkers(pdev)) return std::nullopt;
  const FieldMarkers markers(pdev);
  FieldDataText found = {AnsiText(pdev, run, font)};
  std::string visible = found.Bytes;
  std::erase(visible, ' ');

  const bool continues = pdev.FieldData.Active;
  const size_t start = continues ? 0 : visible.find(markers.Start);
  if (start == kNone) return std::nullopt;
  const size_t end = AfterEndMarker(visible, markers, continues ? 0 : start + markers.Start.size());
  found.HasOtherText = start > 0 || end < visible.size();
  return found;
}

void CaptureFieldData(DriverPdev& pdev, const TextObject& text, TextSource source) {
  const FieldMarkers markers(pdev);
  FieldDataCapture& capture = pdev.FieldData;
  std::string& collected = capture.Collected;
  const bool inDeviceFont = source == TextSource::DeviceFont;
  const bool isWide = inDeviceFont && GetModelFont(pdev, text.Font)->Unicode != 0;
  collected += isWide ? base::EncodeBytes(Utf16FromBytes(text.Text)) : std::string(text.Text);

  if (collected.size() < markers.Start.size() && markers.Start.starts_with(collected)) {
    capture.Held.push_back({text, std::string(text.Text)});
    return;
  }
  const size_t start = collected.find(markers.Start);
  if (start == kNone) {
    EndFieldDataCapture(pdev);
    if (inDeviceFont) EmitTextObject(pdev, text);
    return;
  }
  const size_t end = AfterEndMarker(collected, markers, start + markers.Start.size());
  if (end == kNone) {
    capture = {.Active = true, .Collected = collected.substr(start)};
    return;
  }
  const FieldDataCapture complete = std::exchange(capture, {});
  const std::string& all = complete.Collected;
  if (inDeviceFont && !complete.Active && end < all.size())
    EmitAnsiText(pdev, WithText(text, all.substr(0, start) + all.substr(end)));
  EmitTextObject(pdev, WithText(text, all.substr(start, end - start)));
}

void EndFieldDataCapture(DriverPdev& pdev) {
  for (const auto& [object, text] : std::exchange(pdev.FieldData, {}).Held)
    EmitTextObject(pdev, WithText(object, text));
}

}  // namespace thermdrv
