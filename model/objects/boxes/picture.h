// The label object that shows a picture or a drawing of any registered format in its frame.
#pragma once

#include "model/document/verifier/verifier.h"
#include "model/objects/boxes/rectangle.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelPicture : public TzelCustomRectangle, public IzelVerifiable {
 public:
  static const TZWDeShapeClass kClass;

  TzelPicture();

  // The path of the picture's file.
  QString GetText() const override { return Picture().PicturePath(); }
  // Loads the file that the source names. The placeholder shows when it cannot be read.
  void OnLinkedSourceDataChange() override;
  // The text of the source is the name of a file.
  bool TakesPlainNumbers() const override { return true; }
  // Returns the complete path for the text of a source. If the text has no folder or extension, the
  // label's defaults for pictures are added.
  QString CompletePath(QString name) const;

  // Reduces the frame about its centre, so that it has the proportions of the picture. This applies
  // to a picture that is stretched without changing its proportions.
  void AdjustFrame();

  bool PointOnShape(TPointF p, float fuzz, bool editing) const override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelPicture() override = default;
};

}  // namespace orv
