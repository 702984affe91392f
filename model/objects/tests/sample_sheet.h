// One object of every class in most of its variants, side by side on a page of 800 by 600.
#pragma once

#include "model/objects/boxes/arc.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/lines/curve.h"
#include "model/objects/lines/poly_polygon.h"
#include "model/objects/text/text.h"

namespace orv::testing {

class TSampleSheet {
 public:
  explicit TSampleSheet(TZWDeContainer& layer) : FLayer(layer) {
    FImage.fill(Qt::yellow);
    QPainter(&FImage).fillRect(0, 0, 20, 15, Qt::darkGreen);
    AddBoxes();
    AddLines();
    AddTexts();
  }

 private:
  // Adds an object with black lines in the next cell of the page.
  template <typename T>
  T& Put(std::initializer_list<TPointF> points = {}) {
    auto shape = MakeShape<T>();
    T& added = *shape;
    FLayer.Add(std::move(shape));
    added.SetName(QStringLiteral("Sample%1").arg(FCount));
    for (const TPointF p : points) static_cast<TZWDeShapeBase&>(added).Add(p.x, p.y);
    added.SetBounds(NextCell());
    return added;
  }
  TRectF NextCell() {
    const TPointF corner(15.3 + FCount % 8 * 98, 20.7 + FCount / 8 * 90);
    ++FCount;
    return TRectF::At(corner).United(corner + TPointF(75, 55));
  }
  TzelText& PutText(const QString& content, TPointF refPoint, float height = 4) {
    auto& text = Put<TzelText>();
    text.TextFont().SetHeight(height);
    text.SetRefPoint(refPoint);
    text.SetText(content);
    return text;
  }

  void AddBoxes() {
    using enum TBrushStyle;
    Put<TzelRectangle>().SetBrushRec({clWhite, bsClear});
    auto& rounded = Put<TzelRectangle>();
    rounded.SetRoundedRadius(3);
    rounded.SetBrushRec({clRed, bsClear});
    rounded.Gradient()->SetStyle(TZWDeShapeGradientStyle::zwdgsLinearH);
    auto& turned = Put<TzelRectangle>();
    turned.SetBrushRec({clBlue, bsDiagCross});
    turned.SetPenRec({.Style = TPenStyle::psDash, .Width = 0.8f});
    turned.SetRotation(20);
    Put<TzelRectangle>().SetInvisible(true);
    Put<TzelPicture>();
    auto& picture = Put<TzelPicture>();
    picture.Picture().Picture().SetImage(FImage);
    picture.SetRotation(200);
    auto& ellipse = Put<TzelEllipse>();
    ellipse.Picture().Picture().SetImage(FImage);
    ellipse.SetRotation(30);
    Put<TzelCircle>().Brush().SetColor(clLime);
    for (const int style : {0, 1, 2}) {
      auto& arc = Put<TzelArc>();
      arc.SetStyle(static_cast<TzelArcStyle>(style));
      arc.Brush().SetColor(clRed);
      arc.SetEndAngle(250);
    }
  }

  void AddLines() {
    for (const int end : {0, 1, 2}) {
      auto& line = Put<TzelPolyLine>({{0, 5}, {3, 0}, {5, 5}, {9, 1}});
      line.Pen().SetWidth(1.5f);
      line.SetStartShape(static_cast<TzelLineShape>(end));
      line.SetEndShape(static_cast<TzelLineShape>(end));
    }
    Put<TzelFreeLine>({{0, 0}, {2, 7}, {3, 2}, {6, 9}, {9, 0}});
    auto& curve = Put<TzelPolyBezier>({{0, 0}, {9, 9}});
    curve.GetPoint(0)->SetControl_2(std::make_unique<TZWDePointControl>(TPointF(120, 0)));
    curve.GetPoint(1)->SetControl_1(std::make_unique<TZWDePointControl>(TPointF(-120, 0)));
    auto& hexagon = Put<TzelPolygon>({{0, 0}, {9, 9}});
    hexagon.SetNbSegments(6);
    hexagon.Brush().SetColor(clBlue);
    hexagon.Gradient()->SetStyle(TZWDeShapeGradientStyle::zwdgsRadialC);
    auto& outer = Put<TzelPolygon>({{0, 0}, {9, 0}, {5, 9}});
    auto& inner = Put<TzelPolygon>({{0, 0}, {9, 0}, {9, 9}, {0, 9}});
    inner.SetBounds(outer.GetBounds().Grown(-15));
    auto& figure = Put<TzelPolyPolygon>();
    figure.Add(outer);
    figure.Add(inner);
  }

  void AddTexts() {
    PutText(
        u"<B>Bold</B>, <I>italic</I>, <U>underlined</U>, <COLOR=\"crimson\">red</COLOR>, "
        "<UPPER>größer</UPPER> AVATAR"_qs,
        {15, 310}, 6);
    const std::tuple<QString, QString, TAlignment, float> paragraphs[] = {
        {u"en-US"_qs, u"Ingredients: <B>wheat</B> flour, unsweetened concentrated chocolate"_qs,
         TAlignment::taLeftJustify, 15},
        {u"de-DE"_qs, u"Zutaten: <B>Weizenmehl</B>, Süßmolkenpulver, Säuerungsmittel"_qs,
         TAlignment::taCenter, 260},
        {u"fr-FR"_qs, u"Ingrédients : farine de <B>blé</B>, émulsifiant, conservateurs"_qs,
         TAlignment::taRightJustify, 500}};
    for (const auto& [language, content, alignment, x] : paragraphs) {
      auto& text = PutText(content, {x, 350});
      text.SetTextLanguage(language);
      text.SetAlignment(alignment);
      text.SetMaxWidth(35);
      text.MoveBy(x - text.RefPoint().x, 0);
    }
    PutText(u"Negative"_qs, {530, 360}, 6).SetNegative(true);
    PutText(u"Turned"_qs, {700, 380}, 6).SetRotation(60);
    PutText(u"Outline"_qs, {530, 420}, 10).Brush().SetStyle(TBrushStyle::bsClear);
    PutText(u"Unseen"_qs, {15, 470}, 10).SetInvisible(true);
    PutText(u"Spaced out"_qs, {180, 470}).SetTracking(1);
    PutText(u"Sized to a box"_qs, {0, 0}).SetBounds(330, 445, 171.3f, 33.3f);
    float x = 15;
    for (const auto& [font, content] : {std::pair{u"Swiss 721 Bold"_qs, u"Swiss שלום"_qs},
                                        {u"Monospace 821"_qs, u"Mono 0123"_qs},
                                        {u"AR Heiti Medium GB-Mono"_qs, u"标签打印机"_qs},
                                        {u"Garuda"_qs, u"ฉลากสินค้า"_qs}}) {
      PutText(content, {x, 540}, 7).TextFont().SetName(font);
      x += 195;
    }
  }

  TZWDeContainer& FLayer;
  QImage FImage{40, 30, QImage::Format_RGB32};
  int FCount = 0;
};

}  // namespace orv::testing
