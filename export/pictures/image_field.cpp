#include "export/pictures/image_field.h"

#include "drawing/containers/layer.h"
#include "export/fields/references.h"
#include "export/formulas/formula_field.h"
#include "export/pictures/bitmap_tools.h"
#include "export/pictures/inks.h"
#include "model/document/formulas/formula.h"
#include "model/document/groups/pack.h"
#include "model/document/roots/printable_object.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"

namespace orv {
namespace {

QString PictureCommand(const TZWDeShapeBase& shape, const QString& field, const QString& position,
                       bool autoload) {
  return FieldCommand('I', field) + position + (autoload ? ",1,1,a;" : ";") + InvisibleMark(shape);
}

// Returns the formula with which the printer calculates the name of a stored picture, or null.
TzelFormula* NamingFormula(TQLHelper& helper, const TzelPrintableObject& object) {
  auto* const formula = dynamic_cast<TzelFormula*>(PrinterSource(helper, object.DataLink()));
  if (!formula || !TQLFormulaField::ShouldBeStandalone(*formula)) return nullptr;
  const bool isNamedLater =
      helper.Origins.Has(*formula, TOrigin::PrinterAlone) ||
      (helper.Origins.Has(*formula, TOrigin::Counter) && !helper.KnowsAmount());
  return isNamedLater || !object.HasPicture() ? formula : nullptr;
}

// Returns whether the coloured head of a colour printer prints the object. Some objects are printed
// by both.
bool IsColored(const TQLHelper& helper, TzelPrintableObject& object, bool colorLayer) {
  // A picture has no colour of its own. For a shape that is split into two pictures, the colour no
  // longer matters.
  const bool followsLayer = dynamic_cast<TzelPicture*>(&object) || NeedsTwoPictures(helper, object);
  const TColor color =
      followsLayer ? object.GetLayer()->ObjectsDefaultProperties().Pen.Color : InkColor(object);
  return TQLHelper::IsColored(color, colorLayer);
}

qint64 OwnChecksum(TZWDeShapeBase& shape) {
  if (!shape.HasPicture()) return 0;
  TZWDePicture& picture = shape.Picture();
  if (picture.PictureChanged() || picture.PictureChecksum == 0) {
    picture.PictureChecksum =
        PictureChecksum(picture.Graphic()->RenderForWork().convertToFormat(QImage::Format_ARGB32));
    picture.ResetPictureChange();
  }
  return picture.PictureChecksum;
}

}  // namespace

void TQImageField::toQuillan(TzelPrintableObject& object, bool colorLayer) {
  if (!FHelper.CompleteQDef()) return Update(object);
  const bool colored = IsColored(FHelper, object, colorLayer);
  if (PrinterQuery(object.DataLink())) return PlaceChosenByPrinter(object, colored);

  const TzelFormula* const formula = NamingFormula(FHelper, object);
  if (!formula && FHelper.Origins.Has(object, TOrigin::Counter)) FHelper.CountByComputer(object);
  const bool usesColorHead = (FHelper.ColorPrinter && colored) || NeedsTwoPictures(FHelper, object);
  if (FMergeGraphics && !formula && !usesColorHead && !object.GetInvisible())
    return FMerged.Add(object);

  TPlacedPicture& picture = Begin(object, colored);
  QString content = picture.Name;
  if (object.GetDataBehavior() != TzelDataBehavior::zeldbNone) {
    picture.Autoload = true;
    picture.NameField = formula ? QuillanNameOf(*formula) : AuxiliaryName(picture.Field);
    if (!formula) FHelper.SetHiddenField(picture.NameField, picture.Name);
    content = Bracketed(picture.NameField);
  }
  Place(object, picture, content);
  if (formula) FPlaced.erase(&object);
}

void TQImageField::toQuillan2(TzelPackage& package, bool colorLayer) {
  if (FPlaced.contains(&package)) return Update(package);
  FHelper.GraphicObjects.insert(&package);
  if (FHelper.Origins.Has(package, TOrigin::Counter)) FHelper.CountByComputer(package);
  // The brush of a package is not the colour of its members, and in a split object the colour no
  // longer matters.
  const bool hasInk =
      !dynamic_cast<TzelPackPackage*>(&package) && !NeedsTwoPictures(FHelper, package);
  // A barcode's brush is the colour of its background.
  const TColor ink =
      dynamic_cast<TzelBarcode*>(&package) ? package.Pen().Color() : LetterColor(package);
  const TPlacedPicture& picture =
      Begin(package, TQLHelper::IsColored(hasInk ? ink : clBlack, colorLayer));
  Place(package, picture, picture.Name);
}

void TQImageField::ReplaceFigure(TzelPrintableObject& object, bool colorLayer) {
  const auto figure = FHelper.DrawnFigures.extract(&object);
  // The labels so far have shown the whole figure.
  auto covers = FHelper.CoveredObjects.extract(&object);
  auto ground = FHelper.DarkGrounds.extract(&object);
  FHelper.OneInkPictures.insert(&object);
  FHelper.RewriteDefinition(figure.mapped(), [&] {
    const TPlacedPicture& picture = Begin(object, IsColored(FHelper, object, colorLayer));
    Place(object, picture, picture.Name);
  });
  FHelper.CoveredObjects.insert(std::move(covers));
  FHelper.DarkGrounds.insert(std::move(ground));
}

// Sends the object's first picture.
TQImageField::TPlacedPicture& TQImageField::Begin(TZWDeShapeBase& shape, bool colored) {
  TPlacedPicture& picture = FPlaced[&shape];
  picture.Field = QuillanNameOf(shape);
  // The object became a picture with a later record, so the field with its name is already in use.
  if (!FHelper.CompleteQDef()) picture.Field = FHelper.FurtherName(picture.Field);
  const bool canChange = CanChange(FHelper, shape);
  if (canChange) picture.Content = ContentOf(FHelper, shape);
  // Only a field with a name can be replaced, as when a later record covers a figure.
  if (picture.Field.isEmpty() && (canChange || FHelper.OneInkPictures.contains(&shape)))
    picture.Field = "I$" + QString::number(FPlaced.size());
  picture.NameField = picture.Field;
  picture.Corner = PictureCorner(FHelper, shape);
  picture.Colored = colored;
  picture.TwoPictures = NeedsTwoPictures(FHelper, shape);
  picture.Autoload = FHelper.ImageAutoload();
  if (!FHelper.Qty.Preview) {
    picture.Name =
        FStore.Send(picture.Field, Render(FHelper, shape, picture.Corner, picture.TwoPictures));
  } else if (AsContainer(shape)) {
    picture.Name = FStore.PreviewName(picture.Field);
  } else {
    picture.Name = FStore.PreviewName(picture.Field, QString::number(OwnChecksum(shape)));
  }
  return picture;
}

void TQImageField::Place(const TZWDeShapeBase& shape, const TPlacedPicture& picture,
                         const QString& content) {
  const auto place = [&](const QString& field, bool colored, const QString& shown) {
    const QString position = FHelper.Position(picture.Corner, 0, colored);
    FHelper.DefineField(field, PictureCommand(shape, field, position, picture.Autoload), shown);
  };
  place(picture.Field, picture.Colored, content);
  if (picture.TwoPictures) {
    place(ColorField(picture), true, GetColorPictureName(picture.Name));
  }
  Comment(shape, picture);
}

// Places a picture whose name the printer finds with a query. The printer loads and rotates it.
void TQImageField::PlaceChosenByPrinter(TzelPrintableObject& object, bool colored) {
  const QString field = QuillanNameOf(object);
  const QString nameField = AuxiliaryName(field);
  FHelper.SetHiddenField(nameField, SplitOfQuery(object.DataLink()));
  const TPointF corner = TZWDeUtils::RotatePoint(object.GetMMBounds().TopLeft(), object.Rotation(),
                                                 object.GetMMRotationPoint());
  FHelper.Builder().AppendLine(
      PictureCommand(object, field, FHelper.Position(corner, object.Rotation(), colored), true),
      Bracketed(nameField));
  FHelper.AddComment("IMAGE -> " + Tr("Picture name picked from database") + " = " +
                     object.Picture().PicturePath());
}

void TQImageField::Update(TZWDeShapeBase& shape) {
  const auto placed = FPlaced.find(&shape);
  if (placed == FPlaced.end()) return;
  TPlacedPicture& picture = placed->second;
  const QString oldName = picture.Name;
  if (CanChange(FHelper, shape)) {
    const QByteArray content = ContentOf(FHelper, shape);
    if (std::exchange(picture.Content, content) != content) {
      picture.Name =
          FStore.Send(picture.Field, Render(FHelper, shape, picture.Corner, picture.TwoPictures));
    }
  }
  const bool isNew = picture.Name != oldName;
  // In a template, texts and packages can be replaced, but the label's fixed pictures cannot.
  if (!isNew && !(FHelper.IsReplaceTemplate && AsContainer(shape))) return;

  if (isNew) FStore.Erase(oldName);
  FHelper.ReplaceField(picture.NameField, picture.Name, true);
  if (picture.TwoPictures && !picture.Field.isEmpty()) {
    if (isNew) FStore.Erase(GetColorPictureName(oldName));
    FHelper.ReplaceField(ColorField(picture), GetColorPictureName(picture.Name), true);
  }
  Comment(shape, picture);
}

void TQImageField::Comment(const TZWDeShapeBase& shape, const TPlacedPicture& picture) {
  const bool hasFile = shape.HasPicture() && !shape.Picture().PicturePath().isEmpty();
  const QString source = hasFile ? shape.Picture().PicturePath() : picture.Field;
  FHelper.AddComment("IMAGE -> " + picture.Name + " = " + source);
  if (picture.TwoPictures) {
    FHelper.AddComment("IMAGE -> " + GetColorPictureName(picture.Name) + " = " + source +
                       " for color ribbon");
  }
}

QString TQImageField::ColorField(const TPlacedPicture& picture) const {
  return picture.Field.isEmpty() ? QString() : FHelper.FormedName(picture.Field + u'C');
}

QString TQImageField::AuxiliaryName(const QString& field) {
  constexpr int kLongestOldName = 8;
  const QString name = FHelper.FormedName(u'T' + field);
  if (FHelper.CPUType >= 8 || name.size() <= kLongestOldName) return name;
  return field.left(5) + QString::asprintf("$%02d", FReducedPictureVarRefCounter++);
}

}  // namespace orv
