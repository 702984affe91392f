#include "platform/graphics/device_context.h"

#include <cmath>
#include <utility>

#include "platform/graphics/context/playback.h"
#include "platform/graphics/context/substitution.h"
#include "platform/graphics/raster/mask.h"
#include "platform/printer_handle.h"

namespace platform {
namespace {

enum class Stage { Idle, InDocument, InPage };

bool HasPixels(const Picture& picture) {
  return picture.Rows && picture.Size.cx > 0 && picture.Size.cy > 0;
}

bool Paints(const Brush& brush) {
  return brush.Mix != R2_NOP && (brush.Pattern ? HasPixels(*brush.Pattern) : brush.Alpha > 0);
}

RECTL BoundsOf(const PATHOBJ& path, const Pen& pen) {
  const std::optional<RECTL> tight = UprightStrokeBounds(path, pen);
  return tight ? *tight : StrokeBounds(path, pen.Line, pen.Transform);
}

// Returns the bounds of the text's baseline, extended by an em on each side.
RECTL BoundsOf(const Text& text, const GlyphRun& run) {
  const POINTL first = run.Glyphs.front().ptl, last = run.Glyphs.back().ptl;
  const int em = int(std::ceil(std::max(text.Font.EmHeight, text.Font.EmWidth)));
  return {std::min(first.x, last.x) - em, std::min(first.y, last.y) - em,
          std::max(first.x, last.x) + em, std::max(first.y, last.y) + em};
}

}  // namespace

struct DeviceContext::State {
  State(std::u16string name, PrinterHandleGuard printer, EnableDriverFunction entry)
      : Name(std::move(name)), Printer(std::move(printer)), Functions(entry) {}

  void Use(std::unique_ptr<Device> device) {
    Fonts.reset();
    Current = std::move(device);
  }

  const DeviceFonts& LoadedFonts() { return Fonts ? *Fonts : Fonts.emplace(*Current); }

  void Record(decltype(DrawingCall::What) what, const RECTL& bounds) {
    if (Now == Stage::InPage && !bounds.Intersected(Clip->Bounds()).IsEmpty())
      Calls.push_back({std::move(what), bounds, Clip});
  }

  bool PlayCalls() {
    std::vector<DrawingCall> calls = std::exchange(Calls, {});
    try {
      KeepOverpaintedOnBand(calls, Current->Page());
      return std::ranges::all_of(calls, [&](const auto& call) { return Play(*Current, call); });
    } catch (const std::bad_alloc&) {
      return Fail(ERROR_NOT_ENOUGH_MEMORY);
    }
  }

  void Abort() {
    if (Now == Stage::Idle) return;
    (*Current)[INDEX_DrvEndDoc](&Current->Band(), ED_ABORTDOC);
    DiscardJob();
  }

  void DiscardJob() {
    Now = Stage::Idle;
    Calls.clear();
    AbortPrinter(Printer.Get());
  }

  // Runs a step of the job. Calls `giveUp` when the step fails.
  template <typename Step>
  bool Try(const Step& step, void (State::*giveUp)() = &State::Abort) {
    SetLastError(ERROR_SUCCESS);
    if (step(*Current)) return true;
    const uint32_t error = GetLastError();
    (this->*giveUp)();
    return Fail(error != ERROR_SUCCESS ? error : ERROR_WRITE_FAULT);
  }

  const std::u16string Name;
  const PrinterHandleGuard Printer;
  const Driver Functions;
  std::unique_ptr<Device> Current;
  std::optional<DeviceFonts> Fonts;

  Stage Now = Stage::Idle;
  uint32_t JobId = 0;
  std::shared_ptr<const Region> Clip;
  std::vector<DrawingCall> Calls;
};

std::unique_ptr<DeviceContext> DeviceContext::Open(const std::u16string& printerName,
                                                   std::span<const uint8_t> devMode,
                                                   DriverEntry driver) {
  PrinterHandleGuard printer(printerName.c_str());
  if (!printer) return nullptr;
  if (!driver) driver = LoadDriverOf(printer.Get());
  if (!driver) return nullptr;
  auto state = std::make_unique<State>(printerName, std::move(printer), driver);
  if (!state->Functions.IsComplete()) {
    if (state->Functions) SetLastError(ERROR_UNKNOWN_PRINTER_DRIVER);
    return nullptr;
  }
  state->Use(Device::Enable(state->Functions, state->Printer.Get(), printerName, devMode));
  if (!state->Current) return nullptr;
  return std::unique_ptr<DeviceContext>(new DeviceContext(std::move(state)));
}

DeviceContext::DeviceContext(std::unique_ptr<State> state) : FState(std::move(state)) {}

DeviceContext::~DeviceContext() {
  FState->Abort();
}

const DeviceCaps& DeviceContext::Caps() const {
  return FState->Current->Caps();
}

std::span<const uint8_t> DeviceContext::DevMode() const {
  return FState->Current->DevMode();
}

bool DeviceContext::Reset(std::span<const uint8_t> devMode) {
  State& state = *FState;
  if (state.Now == Stage::InPage) return Fail(ERROR_BUSY);
  auto next = Device::Enable(state.Functions, state.Printer.Get(), state.Name, devMode);
  if (!next || !state.Functions[INDEX_DrvResetPDEV](state.Current->Pdev(), next->Pdev()))
    return false;
  if (state.Now == Stage::InDocument &&
      !state.Functions[INDEX_DrvStartDoc](&next->Band(), nullptr, state.JobId))
    return false;
  state.Use(std::move(next));
  return true;
}

const std::vector<DeviceFontInfo>& DeviceContext::Fonts() const {
  return FState->LoadedFonts().Fonts();
}

bool DeviceContext::HasFont(std::u16string_view name) const {
  return FState->LoadedFonts().Has(name);
}

std::optional<int32_t> DeviceContext::TextWidth(const TextFont& font,
                                                std::u16string_view characters) const {
  const std::optional<GlyphRun> run = FState->LoadedFonts().Set(font, characters, {});
  return run ? std::optional(run->Width) : std::nullopt;
}

uint32_t DeviceContext::StartDoc(const std::u16string& name) {
  State& state = *FState;
  if (state.Now != Stage::Idle) return Fail(ERROR_BUSY);
  const DOC_INFO_1 document{name.c_str(), nullptr, u"RAW"};
  state.JobId = StartDocPrinterW(state.Printer.Get(), 1, &document);
  if (state.JobId == 0) return 0;
  state.Now = Stage::InDocument;
  const auto start = [&](const Device& device) {
    return device[INDEX_DrvStartDoc](&device.Band(), name.c_str(), state.JobId);
  };
  return state.Try(start, &State::DiscardJob) ? state.JobId : 0;
}

bool DeviceContext::StartPage() {
  State& state = *FState;
  if (state.Now != Stage::InDocument)
    return Fail(state.Now == Stage::Idle ? ERROR_SPL_NO_STARTDOC : ERROR_BUSY);
  state.Now = Stage::InPage;
  SetClip({});
  return state.Try([](const Device& device) { return device[INDEX_DrvStartPage](&device.Band()); });
}

bool DeviceContext::EndPage() {
  State& state = *FState;
  if (state.Now != Stage::InPage) return Fail(ERROR_SPL_NO_STARTDOC);
  state.Now = Stage::InDocument;
  return state.Try([&](const Device& device) {
    return state.PlayCalls() && device[INDEX_DrvSendPage](&device.Band());
  });
}

bool DeviceContext::EndDoc() {
  State& state = *FState;
  if (state.Now == Stage::Idle) return Fail(ERROR_SPL_NO_STARTDOC);
  if (state.Now == Stage::InPage && !EndPage()) return false;
  state.Now = Stage::Idle;
  const auto end = [&](const Device& device) {
    return device[INDEX_DrvEndDoc](&device.Band(), 0) && EndDocPrinter(state.Printer.Get());
  };
  return state.Try(end, &State::DiscardJob);
}

void DeviceContext::AbortDoc() {
  FState->Abort();
}

int32_t DeviceContext::Escape(uint32_t escape, std::span<const uint8_t> input,
                              std::span<uint8_t> output) {
  constexpr int32_t kRefused = -1;
  State& state = *FState;
  auto* const call = state.Functions[INDEX_DrvEscape];
  if (!call || !state.Try([&](const Device&) { return state.PlayCalls(); })) return kRefused;
  return call(&state.Current->Band(), escape, input, output);
}

void DeviceContext::SetClip(std::span<const FilledPath> areas) {
  Region clip(FState->Current->Page());
  for (const FilledPath& area : areas) clip = clip.Intersected(area.Path, area.Rule);
  FState->Clip = std::make_shared<const Region>(std::move(clip));
}

void DeviceContext::FillRect(const RECTL& rect, const Brush& brush) {
  if (Paints(brush)) FState->Record(RectFill{rect, brush}, rect);
}

void DeviceContext::FillPath(FilledPath area, const Brush& brush) {
  const RECTL bounds = FillBounds(area.Path);
  if (Paints(brush)) FState->Record(PathFill{std::move(area), brush}, bounds);
}

void DeviceContext::StrokePath(PATHOBJ path, const Pen& pen) {
  if (path.Points().empty() || !Paints(pen.Ink)) return;
  const RECTL bounds = BoundsOf(path, pen);
  FState->Record(Stroke{{std::move(path)}, pen, std::nullopt}, bounds);
}

void DeviceContext::StrokeAndFillPath(FilledPath area, const Pen& pen, const Brush& brush) {
  Brush fill = brush;
  fill.Mix = pen.Ink.Mix;
  if (!Paints(fill)) return StrokePath(std::move(area.Path), pen);
  if (!Paints(pen.Ink) || area.Path.Points().empty()) return FillPath(std::move(area), fill);
  const RECTL bounds = BoundsOf(area.Path, pen);
  FState->Record(Stroke{std::move(area), pen, std::move(fill)}, bounds);
}

void DeviceContext::DrawPicture(const RECTL& target, const Picture& picture, Rop2 mix) {
  // These operations need no source, so a driver must not get them as a picture.
  if (mix == R2_BLACK || mix == R2_WHITE || mix == R2_NOT || mix == R2_NOP)
    FillRect(target, {.Mix = mix});
  else if (HasPixels(picture))
    FState->Record(PictureCopy{target, picture, mix}, target);
}

void DeviceContext::DrawText(Text text) {
  if (text.Characters.empty()) return;
  std::optional<GlyphRun> run = FState->LoadedFonts().Set(text.Font, text.Characters, text.Origin);
  const RECTL bounds = run ? BoundsOf(text, *run) : FillBounds(text.Outlines);
  if (!run) {
    run.emplace();
    for (const char16_t character : text.Characters)
      run->Glyphs.push_back({character, text.Origin});
  }
  FState->Record(TextOutput{std::move(text), std::move(*run)}, bounds);
}

}  // namespace platform
