// The common properties of all drawn label objects: their size in millimetres, their data link, and
// their settings for lasers and colour heads. TzelPrintableObject and TzelPackage derive from this
// class.
#pragma once

#include "drawing/pictures/color_management.h"
#include "model/document/laser/laser_params.h"
#include "model/document/links/data_link.h"

namespace orv {

class ZELOBJECTSDB_EXPORT IzelColorManagementInfos {
 public:
  virtual TzelColorManagementProperties& GetColorManagementProperties() = 0;

 protected:
  ~IzelColorManagementInfos() = default;
};

class ZELOBJECTSDB_EXPORT TDrawnObject : public IzelColorManagementInfos,
                                         public IzelLaserParameters,
                                         public IzelLinkedClient {
 public:
  // Sizes are in millimetres. Each setter makes one step of undo.
  virtual float GetWidth() const { return ToMM(FShape.GetBounds().Width()); }
  virtual float GetHeight() const { return ToMM(FShape.GetBounds().Height()); }
  virtual void SetWidth(float mm);
  virtual void SetHeight(float mm);
  virtual TRectF GetMMBounds() const;
  virtual void SetMMBounds(float left, float top, float width, float height);
  void SetMMBounds(const TRectF& r);
  virtual TRectF GetRotatedMMBounds() const;
  TPointF GetMMRotationPoint() const;

  // False when the object's layer is not printed.
  bool PrintingAllowed() const;

  TzelColorManagementProperties& GetColorManagementProperties() override { return FSplitColors; }
  const TzelColorManagementProperties& GetColorManagementProperties() const { return FSplitColors; }
  TzelFLParams& GetFLParams() override { return FFLParams; }
  TzelDPLParams& GetDPLParams() override { return FDPLParams; }

  TzelDatalink& DataLink() { return FDataLink; }
  const TzelDatalink& DataLink() const { return FDataLink; }
  TzelDatalink* GetDataLink() override { return &FDataLink; }
  // Copies the text of the data source to the object.
  void OnLinkedSourceDataChange() override;
  QString GetSourceText() const override;
  QVariant GetSourceValue() const override;

 protected:
  // `shape` is the derived object itself: pass *this.
  explicit TDrawnObject(TZWDeShapeBase& shape);
  ~TDrawnObject() = default;

  // Copies the laser parameters and the data link.
  void AssignParts(const TDrawnObject& source);
  void LoadParts(pugi::xml_node node);
  void SaveParts(pugi::xml_node node) const;
  static std::span<const TPublishedProperty> PartUndoProperties();

 private:
  static float ToMM(float units) { return units / CoordsPixelsPerMMConvertValue; }
  static void Parts(auto& self, auto field);

  TZWDeShapeBase& FShape;
  TzelColorManagementProperties FSplitColors;
  TzelFLParams FFLParams;
  TzelDPLParams FDPLParams;
  TzelDatalink FDataLink;
};

}  // namespace orv
