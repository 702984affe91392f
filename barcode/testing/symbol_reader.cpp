#include "barcode/testing/symbol_reader.h"

// Included before ZXing, which defines a macro that clashes with names of ZBar.
#include <zbar.h>

#define ZX_USE_UTF8 1
#include <ZXing/ReadBarcode.h>
#include <dmtx.h>

#include "base/scope_guard.h"

namespace barq::testing {

std::optional<ReadSymbol> ReadWithZXing(const SymbolImage& image, const std::string& format) {
  ZXing::DecodeHints hints;
  hints.setFormats(ZXing::BarcodeFormatFromString(format));
  hints.setTryRotate(false);
  hints.setTryCode39ExtendedMode(true);
  hints.setReturnCodabarStartEnd(true);
  hints.setEanAddOnSymbol(ZXing::EanAddOnSymbol::Read);
  const ZXing::Result result = ZXing::ReadBarcode(
      {image.Pixels(), image.Width(), image.Height(), ZXing::ImageFormat::Lum}, hints);
  if (!result.isValid()) return std::nullopt;
  return ReadSymbol{ZXing::ToString(result.format()), result.text(),
                    std::string(result.bytes().begin(), result.bytes().end()), result.ecLevel(),
                    result.symbologyIdentifier()};
}

std::optional<ReadSymbol> ReadWithZBar(const SymbolImage& image) {
  zbar::ImageScanner scanner;
  scanner.set_config(zbar::ZBAR_NONE, zbar::ZBAR_CFG_ENABLE, 1);
  zbar::Image grey(image.Width(), image.Height(), "Y800", image.Pixels(),
                   static_cast<unsigned long>(image.Width()) * image.Height());
  if (scanner.scan(grey) < 1) return std::nullopt;
  const zbar::Symbol symbol = *grey.symbol_begin();
  return ReadSymbol{symbol.get_type_name(), symbol.get_data(), symbol.get_data(), {}, {}};
}

std::optional<ReadDataMatrix> ReadWithDmtx(const SymbolImage& image, int corrections) {
  // The library takes rows from the bottom up and does not write to the pixels.
  DmtxImage* picture = dmtxImageCreate(const_cast<uint8_t*>(image.Pixels()), image.Width(),
                                       image.Height(), DmtxPack8bppK);
  const base::ScopeGuard freePicture([&] { dmtxImageDestroy(&picture); });
  dmtxImageSetProp(picture, DmtxPropImageFlip, DmtxFlipNone);
  DmtxDecode* decoder = dmtxDecodeCreate(picture, 1);
  const base::ScopeGuard freeDecoder([&] { dmtxDecodeDestroy(&decoder); });
  DmtxRegion* region = dmtxRegionFindNext(decoder, nullptr);
  if (!region) return std::nullopt;
  const base::ScopeGuard freeRegion([&] { dmtxRegionDestroy(&region); });
  DmtxMessage* message = dmtxDecodeMatrixRegion(decoder, region, corrections);
  if (!message) return std::nullopt;
  const base::ScopeGuard freeMessage([&] { dmtxMessageDestroy(&message); });
  return ReadDataMatrix{
      std::string(reinterpret_cast<const char*>(message->output), message->outputIdx),
      std::vector<uint8_t>(message->code, message->code + message->codeSize)};
}

}  // namespace barq::testing
