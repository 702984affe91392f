// The picture of a shape or of another object: the graphic, the path that it was loaded from, and
// whether the document holds its data or only that path.
#pragma once

#include <pugixml.hpp>

#include "drawing/colors/color.h"
#include "drawing/pictures/picture.h"

namespace orv {

// The shape that owns a picture. Changes of the picture's settings reach it in one batch each.
class TPictureOwner {
 public:
  virtual void BeginUpdate() = 0;
  virtual void EndUpdate() = 0;
  virtual void Changed(bool force) = 0;
  // Called when the document stores only the path of a picture, and that file cannot be read.
  virtual void PictureLoadFailed(const QString& message) = 0;

 protected:
  ~TPictureOwner() = default;
};

// The error diffusion that reduces a picture to a printer's colours.
enum class TDitherMode : uint8_t {
  dmNearest,
  dmFloydSteinberg,
  dmStucki,
  dmSierra,
  dmJarvisJudiceNinke,
  dmStevensonArce,
  dmBurkes
};

class ORVDRAWENGR_EXPORT TZWDePicture {
 public:
  // `owner` is the shape that the picture belongs to. Other objects pass none.
  explicit TZWDePicture(TPictureOwner* owner = nullptr);
  virtual ~TZWDePicture() = default;
  TZWDePicture(const TZWDePicture&) = delete;
  TZWDePicture& operator=(const TZWDePicture&) = delete;

  // The picture itself. Setting another graphic in it fires OnChange.
  TPicture& Picture() { return FPicture; }
  const TPicture& Picture() const { return FPicture; }
  const TGraphic* Graphic() const { return FPicture.Graphic(); }
  int Width() const { return FPicture.Width(); }
  int Height() const { return FPicture.Height(); }
  // Whether there is no graphic at all, not even the placeholder.
  bool Empty() const { return FPicture.IsEmpty(); }
  // The width divided by the height, 0 before a picture was loaded.
  double WHRatio() const { return FWHRatio; }
  void UpdatePictureRatio();

  // Reads the file, whose path may hold references to environment variables; an empty path empties
  // the picture. Throws when the file cannot be read, and then shows the placeholder.
  void LoadFromFile(const QString& fileName, const TGraphicClassCallbackProc& callback = {});
  // Reads the bytes of a file. The picture path determines the format. Throws EInvalidGraphic.
  void LoadFromStream(const QByteArray& file, const TGraphicClassCallbackProc& callback = {});
  void LoadEmptyPicture();
  // Whether the placeholder is shown.
  bool HasEmptyPicture() const { return FHasEmptyPicture; }

  // The bytes of the file that the graphic came from, which are stored as they are. Whoever changes
  // the graphic in place clears them.
  const QByteArray& ImageFileStream() const { return FImageFile; }
  void ClearImageFileStream() { FImageFile.clear(); }

  // Whether the document holds the picture's data. Setting this to false reads the picture from its
  // path, now and whenever the document is loaded. If that fails, as it always does for a pasted
  // picture, the data stays in the document and the exception is passed on.
  bool StorePicture() const { return FStorePicture; }
  void SetStorePicture(bool value);
  const QString& PicturePath() const { return FPicturePath; }
  void SetPicturePath(const QString& value);
  bool KeepRatio() const { return FKeepRatio; }
  void SetKeepRatio(bool value);
  TDitherMode DitherMode() const { return FDitherMode; }
  void SetDitherMode(TDitherMode value);

  // Whether the picture has a transparent background. True when there is no graphic.
  bool Transparent() const { return !Graphic() || Graphic()->Transparent(); }
  void SetTransparent(bool value);
  bool Visible() const { return FVisible; }
  void SetVisible(bool value);
  // The rotation in degrees. SetRotation rotates a vector drawing itself; the code that paints the
  // shape rotates other pictures.
  double Rotation() const { return FRotation; }
  void SetRotation(double value);

  bool SupportPartialTransparency() const {
    return Graphic() && Graphic()->SupportsPartialTransparency();
  }
  // Whether the picture is a CAD drawing or plot, which needs smooth lines.
  bool AntiAliasingNeeded() const { return FAntiAliasingNeeded; }

  // The picture faded on white, for owners that are disabled.
  const TPicture& DisabledPicture();

  virtual void Assign(const TZWDePicture& source);
  // Takes over a picture from the clipboard.
  void Assign(const TPicture& source);

  virtual void LoadFromXML(pugi::xml_node node);
  virtual void SaveToXML(pugi::xml_node node) const;

  // True after any change until ResetPictureChange, for owners that process the picture.
  bool PictureChanged() const { return FPictureChanged; }
  void ResetPictureChange() { FPictureChanged = false; }

  TColor TransparentColor = clWhite;
  int64_t PictureChecksum = 0;  // stored here by the export, 0 if unknown
  std::function<void()> OnChange;
  // Adjusts each graphic that is loaded from the document or from its path.
  TGraphicClassCallbackProc GraphicClassCallBack;

 protected:
  // Sets PictureChanged and fires OnChange.
  void DoOnChange();

 private:
  struct File {
    QByteArray Bytes;
    std::unique_ptr<TGraphic> Graphic;
  };
  File ReadFile(const TGraphicClassCallbackProc& callback) const;
  void TakeOver(File file);
  void ShowPlaceholder();
  // Replaces the graphic but keeps the file's bytes and the other fields, which already belong to
  // it.
  void Hold(std::unique_ptr<TGraphic> graphic);
  template <typename T>
  void Set(T& field, const T& value);

  TPictureOwner* FOwner;
  TPicture FPicture;
  std::unique_ptr<TPicture> FDisabledPicture;
  QString FPicturePath;
  QByteArray FImageFile;
  double FRotation = 0;
  double FWHRatio = 0;
  TDitherMode FDitherMode = TDitherMode::dmBurkes;
  bool FStorePicture = true;
  bool FKeepRatio = true;
  bool FVisible = true;
  bool FHasEmptyPicture = false;
  bool FPictureChanged = false;
  bool FAntiAliasingNeeded = false;
  bool FHolding = false;
};

}  // namespace orv
