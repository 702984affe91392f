// The bars of a barcode: their settings, and the bitmap and size that the settings and the text
// give. A change only marks them; they are rendered when the batch of their barcode ends. Their
// steps of undo are recorded for the barcode.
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

// What the bars need of their barcode.
class ZELOBJECTSDB_EXPORT IzelBarsOwner {
 public:
  virtual TzelPackage& Package() = 0;
  // Whether it has a readable line, and whether that shows.
  virtual bool HasLine() const = 0;
  virtual bool GetInterpretation() const = 0;
  // The average over the text, in a readable line of that height.
  virtual float GetCharWidth(int textHeight, const QString& text) const = 0;
  virtual int TmpLayerRes() const = 0;
  // They have a new bitmap and size, and are to be put in their place.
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

  // In dots per millimetre.
  int GetLayerResolution() const;
  TzelOnGetLayerResolutionEvent OnGetLayerResolution;
  // Millimetres as whole dots, at least one; the second to three decimals.
  float FirmRoundToRes(float mm) const;
  float NormalizeToLayerRes(double mm) const;

  const TBarSettings& Settings() const { return FSettings; }
  // One step of undo with that name.
  void Change(const char* name, const std::function<void(TBarSettings&)>& change);
  template <typename T>
  void Set(T TBarSettings::*field, const std::type_identity_t<T>& value, const char* name) {
    if (FSettings.*field != value)
      Change(name, [&](TBarSettings& settings) { settings.*field = value; });
  }
  void SetBars(bool value);
  virtual float NarrowElement() const { return FSettings.NarrowElement; }
  virtual void SetNarrowElement(float mm);
  // Makes the wide element whole dots.
  void SetRatio(float value);
  // The bars keep their height: that of the bounds changes by what the band takes.
  void SetWSArea(bool value);
  // Rounds the settings anew, for another layer.
  virtual void FollowResolution() { SetNarrowElement(FSettings.NarrowElement); }

  void SetText(const QString& value) override;
  // With prefix and suffix, and with the escapes resolved.
  QString GetCompleteText() const;
  QString GetCompleteTextTrimmed() const;

  void NeedToRecalculate();
  // Whether settings, text or resolution have changed since the last rendering.
  bool IsOutOfDate() const;
  void RecalculateBarCode();
  // Both are empty for the empty barcode.
  const TBarcodeBitmap& Bitmap() const { return FBitmap; }
  const TorvBarCodeResult& Result() const { return FResult; }
  // A point of the bitmap with its x in narrow elements.
  TPoint ResizePoint(TPoint p) const;
  // The quiet zone, in internal units.
  float GetSilentSize() const;

  // In internal units. The empty barcode has no width, but remembers its height.
  QSizeF Size() const { return {FWidth, FHeight}; }
  void StoreHeight(float height);
  // Puts the bottom edge on the point, with `share` of the width to its left.
  void PlaceAt(TPointF anchor, double share);
  // Only asks for that size: the next rendering tells what becomes of it.
  void Resize(float width, float height) override;

  // The box that the bitmap fills.
  virtual TRectF BitmapBox() const { return GetBounds(); }
  // The background is that of an opaque barcode.
  TBarColors Colors() const;
  TBarsPainter Painter(TPlacement place, int rotation, bool isOnPaper) const;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  // What all bars have in common, and the options that a related symbology has too.
  void CopyBCParams(const TzelBarcodePart& source);
  virtual void CopyOptions(const TzelBarcodePart& source);

  // The stored picture is not read, since the bars are rendered again.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  // For undo: all settings and the height, exactly.
  void SaveSettings(pugi::xml_node node) const;
  void RestoreSettings(pugi::xml_node node);

 protected:
  explicit TzelBarcodePart(TzelBarcodeType type);
  ~TzelBarcodePart() override = default;

  // Calls the binding. Only for a text that is not empty.
  virtual TorvBarCodeResult Encode(TBarcodeBitmap& bitmap) = 0;
  // In internal units, of the bitmap that was just made.
  virtual QSizeF SizeOfBitmap() const;
  // Makes the modules as large as that size asks for. Only while there is a bitmap.
  virtual void FitModules(float width, float height);
  // Puts right what a setter or a file has left outside its range.
  virtual void Constrain();

  // The height of the bounds, or the default one while they have next to none.
  float BarcodeHeight() const { return FHeight < 1 ? DefaultHeight() : FHeight; }
  virtual float DefaultHeight() const { return 30; }
  // That of the bitmap which has `barHeight` rows without the band for the marks.
  virtual int HeightWithBand(int barHeight) const { return barHeight + 2 * FSettings.WSarea; }
  // The height for which the binding makes a bitmap as high as the bounds.
  int GetRawBarcodeHeight() const;
  IzelBarsOwner* BarsOwner() const { return FBarsOwner; }

  void DoEndUpdate() override;

  TBarSettings FSettings;
  int FInternalResolution = 1;  // pixels of the bitmap to a narrow element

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
