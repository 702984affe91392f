#include "packages/aux/script_merge/parser/objects_parser.h"

#include <QFileInfo>

#include "common/text/translate.h"
#include "drawing/pictures/formats/picture_formats.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "packages/aux/script_merge/parser/merge_utils.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using namespace TzelMergeUtils;
using TParser = TZelBasicScriptToObjectsDBParser;

// Returns the file name without its folder. Scripts may come from Windows, so both path separators
// are recognised.
QString FilePart(const QString& name) {
  return name.sliced(std::max(name.lastIndexOf(u'/'), name.lastIndexOf(u'\\')) + 1);
}

[[noreturn]] void RefuseFile(const char* key, const QString& name) {
  throw EzelBasicXMLMergeExcept(QString::asprintf(gettext(key), qUtf8Printable(name)));
}

[[noreturn]] void RefuseKindOfFile(const QString& name) {
  RefuseFile(N_("%s not found or unknown kind of graphic file"), name);
}

TColor ColorOf(const QString& text) {
  const QString plain = WithoutQuotes(text).trimmed();
  bool isHex = false;
  const uint32_t bits = plain.startsWith(u'$') ? plain.sliced(1).toUInt(&isHex, 16) : 0;
  return TColor{isHex ? static_cast<int32_t>(bits) : GetGoodInt(plain)};
}

}  // namespace

const QString& TParser::Argument(int number) const {
  if (!Has(number)) throw ESyntaxError();
  return Arguments[number];
}

float TParser::Real(int number, std::optional<float> fallback) const {
  return fallback && !Has(number) ? *fallback : static_cast<float>(GetGoodFloat(Argument(number)));
}

int TParser::Whole(int number, std::optional<int> fallback) const {
  return fallback && !Has(number) ? *fallback : GetGoodInt(Argument(number));
}

bool TParser::IsTrue(int number) const {
  return WithoutQuotes(Arguments.value(number)).compare(u"TRUE", Qt::CaseInsensitive) == 0;
}

TPointF TParser::Point(int number) const {
  const TPointF point(Real(number), Real(number + 1));
  return CoordsOrigin == TZWDeRulersOrigin::zwrulOrigCenter ? TranslateToOrig(point) : point;
}

bool TParser::LookUp(const QString& name, QString& value) const {
  if (OnGetVarStrValue(name, value)) return true;
  if (OnVarNotFound) OnVarNotFound(name);
  return false;
}

void TParser::ReadPosition() {
  Element.Origin = GetPosOrigin(Argument(1));
  const TPointF point = Point(2);
  Element.x = point.x;
  Element.y = point.y;
}

void TParser::ReadBox() {
  ReadPosition();
  Element.Width = Real(4);
  Element.Height = Real(5);
}

void TParser::ReadPlacedText(bool keepsQuotes) {
  const QString& text = Argument(4);
  if (text.isEmpty()) throw ESyntaxError();
  ReadPosition();
  if (text.startsWith(u'"')) {
    Element.Text = keepsQuotes ? text : WithoutQuotes(text);
  } else {
    LookUp(Element.VarName = text, Element.Text);
  }
}

void TParser::ReadColor() {
  QString text = Argument(1);
  const bool isLiteral = text.isEmpty() || text[0] == u'"' || text[0] == u'$' || text[0].isDigit();
  if (isLiteral || LookUp(Argument(1), text)) Element.Color = ColorOf(text);
}

QString TParser::RasterFileName(const QString& name) const {
  if (name.isEmpty()) return {};
  const QString file = FilePart(name);
  if (file.contains(u'.')) {
    if (!GraphicClassForExtension(QFileInfo(file).suffix())) RefuseKindOfFile(name);
    return LogosPath + file;
  }
  const QString path = LogosPath + file + u".jpg"_s;
  if (!QFileInfo::exists(path)) RefuseFile(N_("Logo file %s not found"), path);
  return path;
}

QString TParser::VectorFileName(const QString& name) {
  using enum TVectorFileKind;
  const auto extensionOf = [](TVectorFileKind kind) {
    return kind == vfkDxf ? u".dxf"_s : u".plt"_s;
  };
  const QString file = FilePart(name);
  TVectorFileKind& kind = Element.VectorFileKind;
  if (file.contains(u'.')) {
    kind = file.endsWith(extensionOf(vfkDxf), Qt::CaseInsensitive) ? vfkDxf : vfkPlt;
    if (!file.endsWith(extensionOf(kind), Qt::CaseInsensitive)) RefuseKindOfFile(name);
    return LogosPath + file;
  }
  kind = DefaultVectorFile;
  if (!QFileInfo::exists(LogosPath + file + extensionOf(kind)))
    kind = kind == vfkDxf ? vfkPlt : vfkDxf;
  return LogosPath + file + extensionOf(kind);
}

void TParser::TradActiveLayer() {
  Element.Text = WithoutQuotes(Argument(1));
  OnActiveLayerFound();
}

void TParser::TradText() {
  constexpr int kNormalWeight = 400;
  ReadPlacedText(false);
  Element.FontName = WithoutQuotes(Argument(5));
  if (Element.FontName.isEmpty()) throw ESyntaxError();
  Element.FontHeight = Real(6);
  Element.ExtraSpace = Real(7) * 100;
  Element.FontStyle.Set(TFontStyle::fsBold, Whole(8) > kNormalWeight);
  Element.FontStyle.Set(TFontStyle::fsItalic, IsTrue(9));
  Element.MaxWidth = Real(12, 0);
  OnTextFound();
}

void TParser::TradBarCode() {
  ReadPlacedText(true);
  const QString type = WithoutQuotes(Argument(5)).trimmed();
  Element.BCodeClass = TZWDeRegister::FindShape(u"TzelBC_"_s + type);
  if (!Element.BCodeClass)
    throw EzelBasicXMLMergeExcept(
        QString::asprintf(gettext("%s: kind of barcode not supported in line %s"),
                          qUtf8Printable(type), qUtf8Printable(StatementLine)));
  Element.Height = Real(6);
  Element.ProfileIndex = Whole(9, -1);
  Element.BCParams = {.NarrowElement = Real(7),
                      .Ratio = Real(8),
                      .Interpretation = type.isUpper(),
                      .Inverted = Whole(10, 0) != 0,
                      .Border = Real(11, 0)};
  OnBarcodeFound();
}

void TParser::TradDataMatrix() {
  ReadPlacedText(true);
  Element.BCodeClass = TZWDeRegister::FindShape(u"TzelBC_DataMatrix"_s);
  Element.ProfileIndex = Whole(6, -1);
  Element.BCParams = {.DotSize = Real(5),
                      .PrintAsRectangle = Whole(7, 0) != 0,
                      .Inverted = Whole(8, 0) != 0,
                      .Border = Real(9, 0)};
  OnDatamatrixFound();
}

void TParser::TradCircle() {
  ReadBox();
  Element.Width *= 2;
  Element.Height *= 2;
  Element.StartAngle = Whole(6);
  Element.EndAngle = Whole(7);
  Element.Fill = IsTrue(8);
  OnEllipseFound();
}

void TParser::TradRectangle() {
  ReadBox();
  Element.Fill = IsTrue(6);
  Element.LineThickness = Real(7, -1);
  OnRectangleFound();
}

void TParser::TradRectangle_Filled() {
  ReadBox();
  Element.Fill = true;
  Element.LineThickness = Real(6, -1);
  OnRectangleFound();
}

void TParser::TradRectangle_Rounded() {
  ReadBox();
  Element.RoundedRadius = Real(6);
  Element.Fill = IsTrue(7);
  Element.LineThickness = Real(8, -1);
  OnRectangleFound();
}

void TParser::TradVector() {
  const TPointF from = Point(1), to = Point(3);
  std::tie(Element.x, Element.y, Element.x1, Element.y1) = std::tuple(from.x, from.y, to.x, to.y);
  Element.LineThickness = Real(5, -1);
  OnVectorFound();
}

void TParser::TradImage() {
  ReadPlacedText(false);
  Element.Text = RasterFileName(Element.Text);
  Element.Width = Real(5, 0);
  Element.Height = Real(6, 0);
  Element.Scale = IsTrue(7);
  OnRasterImage();
}

void TParser::TradImportHPGL() {
  ReadPlacedText(false);
  Element.ExtraSpace = 100;
  Element.Text = VectorFileName(Element.Text);
  OnVectorImageFound();
}

void TParser::TradPenColor() {
  ReadColor();
  OnPenColor();
}

void TParser::TradBrushColor() {
  ReadColor();
  OnBrushColor();
}

void TParser::TradRotation() {
  Element.Rotation = Has(1) ? GetRotation(Argument(1)) : 0;
  OnRotation();
}

}  // namespace orv
