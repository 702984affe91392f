#include "common/start/start.h"

#include <QGuiApplication>
#include <QScreen>

#include "common/computer/computer_cache.h"
#include "common/debug_messages.h"
#include "common/font_manager.h"
#include "common/printers/printers_proxy.h"
#include "common/ui/text_field_fixes.h"
#include "common/units.h"

namespace orv {
namespace {

constexpr int kUsualPixelsPerInch = 96;

int StartCount = 0;
std::unique_ptr<TTextFieldFixes> TextFieldFixes;

int PixelsPerInchOfScreen() {
  const QScreen* const screen = QGuiApplication::primaryScreen();
  return screen ? qRound(screen->logicalDotsPerInchX()) : kUsualPixelsPerInch;
}

}  // namespace

void StartCommon(std::optional<int> pixelsPerInch) {
  if (StartCount++ > 0) return;
  ScreenPixelsPerInch = pixelsPerInch ? *pixelsPerInch : PixelsPerInchOfScreen();
  CoordsPixelsPerMMConvertValue = static_cast<float>(ScreenPixelsPerInch / 25.4);
  CoordsPixelsPerINCHConvertValue = static_cast<float>(ScreenPixelsPerInch);
  ScaleValue = static_cast<float>(ScreenPixelsPerInch) / kUsualPixelsPerInch;

  TextFieldFixes = std::make_unique<TTextFieldFixes>();
  zelDebugMsgCollector = new TzelDebugMsgCollector;
  zelFontManager = new TzelFontManager;
  zelFontManager->Init();
}

void StopCommon() {
  if (--StartCount > 0) return;
  delete std::exchange(zelFontManager, nullptr);
  delete std::exchange(zelDebugMsgCollector, nullptr);
  TPrintersProxy::FPrinters.Clear();
  TzelUtils::ComputerCacheInfos = {};
  TextFieldFixes.reset();
}

}  // namespace orv
