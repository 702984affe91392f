// The bars of a barcode: their settings, and the bitmap and size that follow from the settings and
// the text. A change only marks the bars as out of date; they are rendered when the batch of their
// barcode ends. Undo records changes of the bars as steps of the barcode.
#pragma once

#include "model/document/text/barcode_result.h"
#include "model/objects/barcodes/binding/barcode_bitmap.h"
#include "model/objects/barcodes/parts/bar_settings.h"
#include "model/objects/boxes/rectangle.h"

namespace orv {

class TBarsPainter;
class TzelPackage;

// The resolution is in dots per millimetre, and 24 unless the handler changes it.
using TzelOnGetLayerResolutionEvent = std::function<void(TZWDeShapeBase& sender, int& resolution)>;

// The interface of a barcode for its bars.
class ZELOBJECTSDB_EXPORT IzelBarsOwner {
 public:
  virtual TzelPackage& Package() = 0;
  // Whether the barcode has a readable line.
  virtual bool HasLine() const = 0;
  // Whether the readable line shows.
  virtual bool GetInterpretation() const = 0;
  // The average width of a character of the text, in a readable line of that height.
  virtual float GetCharWidth(int textHeight, const QString& text) const = 0;
  virtual int TmpLayerRes() const = 0;
  // Called when the bars have a new bitmap and size, so that the barcode can update their position.
  virtual void BarsRendered() = 0;

 protected:
  ~IzelBarsOwner() = default;
};

class ZELOBJECTSDB_EXPORT TzelBarcodePart : public TzelCustomRectangle {
 public:
  void SetBarsOwner(IzelBarsOwner& owner) { FBarsOwner = &owner; }
  TzelBarcodeType BarcodeType() const { return FBarcodeType; }
  QString GetBarcodeTypeAsText() const;
  bool GetInterpretation() const { return FBarsOwner && FBarsOwner->GetInterpretation(); }

  // The resolution of the barcode's layer in dots per millimetre.
  int GetLayerResolution() const;
  TzelOnGetLayerResolutionEvent OnGetLayerResolution;
  // Rounds a length in millimetres to whole dots of the layer, at least one.
  float FirmRoundToRes(float mm) const;
  // Like FirmRoundToRes, but also rounds to three decimals.
  float NormalizeToLayerRes(double mm) const;

  const TBarSettings& Settings() const { return FSettings; }
  // Changes the settings in one undo step of that name.
  void Change(const char* name, const std::function<void(TBarSettings&)>& change);
  template <typename T>
  void Set(T TBarSettings::*field, const std::type_identity_t<T>& value, const char* name) {
    if (FSettings.*field != value)
      Change(name, [&](TBarSettings& settings) { settings.*field = value; });
  }
  void SetBars(bool value);
  virtual float NarrowElement() const { return FSettings.NarrowElement; }
  virtual void SetNarrowElement(float mm);
  // Rounds the ratio, so that a wide element has a whole number of dots.
  void SetRatio(float value);
  // Adds or removes the band for the marks of the quiet zone. The bars keep their height; that of
  // the bounds changes.
  void SetWSArea(bool value);
  // Rounds the settings to the dots of a new layer resolution.
  virtual void FollowResolution() { SetNarrowElement(FSettings.NarrowElement); }

  void SetText(const QString& value) override;
  // The text with prefix and suffix, and with the escapes resolved.
  QString GetCompleteText() const;
  QString GetCompleteTextTrimmed() const;

  void NeedToRecalculate();
  // Whether settings, text or resolution have changed since the last rendering.
  bool IsOutOfDate() const;
  void RecalculateBarCode();
  // The rendered bitmap; empty while the text is empty or cannot be encoded.
  const TBarcodeBitmap& Bitmap() const { return FBitmap; }
  const TorvBarCodeResult& Result() const { return FResult; }
  // Converts a point of the bitmap: its x is then counted in narrow elements.
  TPoint ResizePoint(TPoint p) const;
  // The quiet zone, in internal units.
  float GetSilentSize() const;

  // The size in internal units. A barcode without a bitmap has no width, but remembers its height.
  QSizeF Size() const { return {FWidth, FHeight}; }
  void StoreHeight(float height);
  // Moves the bars, so that the point is on their bottom edge. `share` is the part of their width
  // to the left of it.
  void PlaceAt(TPointF anchor, double share);
  // Adapts the modules to the requested size. The bars get the closest size that the modules allow
  // at the next rendering.
  void Resize(float width, float height) override;

  // The box that the bitmap fills.
  virtual TRectF BitmapBox() const { return GetBounds(); }
  // The width of the dark quiet zone around an inverted symbol, in pixels of the bitmap.
  int DarkZone() const;
  // The colours of the bars and of an opaque barcode's background.
  TBarColors Colors() const;
  TBarsPainter Painter(TPlacement place, int rotation, bool isOnPaper) const;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  // Copies the settings that all symbologies have in common.
  void CopyBCParams(const TzelBarcodePart& source);
  // Copies the options that both symbologies have, if they are related.
  virtual void CopyOptions(const TzelBarcodePart& source);

  // The stored picture is ignored, because the bars are rendered again.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  // Saves all settings and the exact height, for undo.
  void SaveSettings(pugi::xml_node node) const;
  void RestoreSettings(pugi::xml_node node);

 protected:
  explicit TzelBarcodePart(TzelBarcodeType type);
  ~TzelBarcodePart() override = default;

  // Encodes the text and draws its bitmap. Called only for a text that is not empty.
  virtual TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) = 0;
  // Returns the size of the new bitmap in internal units.
  virtual QSizeF SizeOfBitmap() const;
  // Adapts the size of the modules to this size. It is only called while there is a bitmap.
  virtual void FitModules(float width, float height);
  // Clamps settings that a setter or a file has left outside their range.
  virtual void Constrain();

  // Returns the height of the bounds, or the default height if they have almost none.
  float BarcodeHeight() const { return FHeight < 1 ? DefaultHeight() : FHeight; }
  virtual float DefaultHeight() const { return 30; }
  // Returns the height of a bitmap, including the band for the corner marks, if the bars and the
  // readable line have `barHeight` rows.
  virtual int HeightWithBand(int barHeight) const { return barHeight + 2 * FSettings.WSarea; }
  // The height to pass to the encoder, so that the bitmap becomes as high as the bounds.
  int GetRawBarcodeHeight() const;
  IzelBarsOwner* BarsOwner() const { return FBarsOwner; }

  void DoEndUpdate() override;

  TBarSettings FSettings;
  int FInternalResolution = 1;  // pixels of the bitmap for each narrow element

 private:
  TZWDeShapeBase& Recorder();

  const TzelBarcodeType FBarcodeType;
  IzelBarsOwner* FBarsOwner = nullptr;
  TBarcodeBitmap FBitmap;
  TorvBarCodeResult FResult;
  float FWidth = 0;
  float FHeight = 0;
  int FRenderedResolution = 0;
  bool FNeedToRecalculate = false;
};

}  // namespace orv
