#include <gtest/gtest.h>

#include <QAction>
#include <QDropEvent>
#include <QHBoxLayout>
#include <QMimeData>
#include <QMouseEvent>
#include <QPainter>
#include <QTemporaryDir>
#include <QTest>
#include <QWindow>

#include "drawing/controls/base/graphic_control.h"
#include "drawing/controls/base/sizable_control.h"
#include "drawing/controls/base/style_controller.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using enum TZWDeNCArea;

// A control that records the mouse events in its client area.
class Control : public TZWDeCustomSizableControl {
 public:
  using TZWDeCustomSizableControl::DrawPicture;
  using TZWDeCustomSizableControl::GetPictureRect;
  using TZWDeCustomSizableControl::TZWDeCustomSizableControl;

  std::vector<QPoint> Presses;
  int Moves = 0;
  int Resized = 0;
  int Cursors = 0;
  QPoint Dropped;

 protected:
  void mousePressEvent(QMouseEvent* event) override { Presses.push_back(event->pos()); }
  void mouseMoveEvent(QMouseEvent*) override { ++Moves; }
  void dragEnterEvent(QDragEnterEvent* event) override { event->accept(); }
  void dropEvent(QDropEvent* event) override {
    Dropped = event->position().toPoint();
    event->setDropAction(Qt::LinkAction);
    event->accept();
  }
  void ClientResized() override { ++Resized; }
  void CursorChanged() override { ++Cursors; }
  bool CanDoNextControl(int key, Qt::KeyboardModifiers) const override {
    return key == Qt::Key_Return;
  }
};

// A border that takes 1 + 3 + 2 pixels on every side.
TZWDeBorderSettings ThreeRings() {
  return {.Border = TZWDeBorder::zwdcbFlat,
          .InnerBorder = TZWDeBorder::zwdcb3DLowered,
          .Width = 3,
          .Color = clLime,
          .FlatColor = clRed};
}

void Show(QWidget& widget) {
  widget.show();
  widget.activateWindow();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&widget));
}

TEST(Control, KeepsItsFrameOffTheClientArea) {
  Control control;
  control.resize(100, 80);
  control.BorderProps().Assign(ThreeRings());
  EXPECT_EQ(control.ClientBounds(), TRect(6, 6, 94, 74));
  EXPECT_EQ(control.GetClientRect(), TRect(0, 0, 88, 68));
  const TZWDeNCArea areas[] = {zwncBorder, zwncBorderWidth, zwncBorderWidth, zwncBorderWidth,
                               zwncBorder, zwncBorder,      zwncNone};
  for (int x = 0; x < 7; ++x) EXPECT_EQ(control.GetNCAreaAtPos({x, 40}), areas[x]) << x;

  control.SetColor(clWhite);
  const QImage image = control.grab().toImage();
  EXPECT_EQ(image.pixelColor(0, 40), QColor(Qt::red));
  EXPECT_EQ(image.pixelColor(1, 40), QColor(0, 255, 0));
  EXPECT_EQ(image.pixelColor(96, 40), QColor(0, 255, 0));
  EXPECT_EQ(image.pixelColor(6, 40), QColor(Qt::white));
  EXPECT_EQ(image.pixelColor(93, 73), QColor(Qt::white));

  QHBoxLayout layout(&control);
  layout.setContentsMargins({});
  layout.setSizeConstraint(QLayout::SetNoConstraint);
  QWidget child;
  layout.addWidget(&child);
  layout.activate();
  EXPECT_EQ(child.geometry(), QRect(6, 6, 88, 68));
  // The control is too narrow for both borders, so they meet in the middle.
  control.resize(10, 80);
  EXPECT_EQ(control.ClientBounds(), TRect(5, 6, 5, 74));
}

TEST(Control, SeesTheMouseInClientCoordinates) {
  Control control;
  control.BorderProps().Assign(ThreeRings());
  control.resize(100, 80);
  int clicks = 0;
  control.OnClick = [&] { ++clicks; };
  Show(control);
  QTest::mouseClick(&control, Qt::LeftButton, {}, {6, 7});
  EXPECT_EQ(control.Presses, std::vector({QPoint(0, 1)}));
  EXPECT_TRUE(control.hasFocus());
  EXPECT_EQ(clicks, 1);

  // A drag that begins on the border never reaches the client area. One that begins inside may
  // leave it.
  control.Moves = 0;
  QTest::mousePress(&control, Qt::LeftButton, {}, {2, 7});
  QTest::mouseMove(&control, {50, 50});
  QTest::mouseRelease(&control, Qt::LeftButton, {}, {50, 50});
  EXPECT_EQ(control.Presses.size(), 1u);
  EXPECT_EQ(control.Moves, 0);
  EXPECT_EQ(clicks, 1);

  QMimeData data;
  control.setAcceptDrops(true);
  QDragEnterEvent enter({20, 30}, Qt::CopyAction | Qt::LinkAction, &data, Qt::LeftButton, {});
  QCoreApplication::sendEvent(&control, &enter);
  QDropEvent drop({20, 30}, Qt::CopyAction | Qt::LinkAction, &data, Qt::LeftButton, {});
  QCoreApplication::sendEvent(&control, &drop);
  EXPECT_EQ(control.Dropped, QPoint(14, 24));
  EXPECT_EQ(drop.dropAction(), Qt::LinkAction);
}

TEST(Control, KeepsTheMouseFromAControlAroundIt) {
  TZWDeCustomControl outer;
  outer.resize(100, 80);
  TZWDeCustomControl inner(&outer);
  inner.BorderProps().SetWidth(5);
  inner.setGeometry(10, 10, 50, 50);
  QStringList log;
  inner.OnMouseDown = [&](QMouseEvent& event) {
    log += QStringLiteral("down %1 %2").arg(event.pos().x()).arg(inner.MouseIsDown());
  };
  inner.OnMouseUp = [&](QMouseEvent&) { log += QStringLiteral("up %1").arg(inner.MouseIsDown()); };
  inner.OnDblClick = [&](QMouseEvent&) { log += QStringLiteral("double"); };
  outer.OnMouseDown = [&](QMouseEvent&) { log += QStringLiteral("outer"); };
  Show(outer);
  QTest::mouseDClick(outer.windowHandle(), Qt::LeftButton, {}, {30, 30});
  EXPECT_TRUE(inner.hasFocus());
  EXPECT_EQ(log, QStringList({"down 15 1", "up 0", "double", "down 15 1", "up 0"}));
}

TEST(Control, HasItsCursorOnTheClientAreaOnly) {
  Control control;
  control.SetShowStatusbar(true);
  control.resize(100, 80);
  control.setCursor(Qt::CrossCursor);
  Show(control);
  const auto cursorAt = [&](QPoint p) {
    QTest::mouseMove(&control, p);
    return control.windowHandle()->cursor().shape();
  };
  control.Cursors = 0;
  EXPECT_EQ(cursorAt({50, 20}), Qt::CrossCursor);
  EXPECT_EQ(cursorAt({50, 75}), Qt::ArrowCursor);
  EXPECT_EQ(cursorAt({95, 75}), Qt::SizeFDiagCursor);
  EXPECT_EQ(cursorAt({50, 20}), Qt::CrossCursor);
  EXPECT_EQ(control.Cursors, 0);
  EXPECT_EQ(cursorAt({95, 75}), Qt::SizeFDiagCursor);
  control.setCursor(Qt::WaitCursor);
  EXPECT_EQ(control.windowHandle()->cursor().shape(), Qt::SizeFDiagCursor);
  EXPECT_EQ(cursorAt({50, 20}), Qt::WaitCursor);
}

TEST(Control, MovesTheFocusOnByItsKeys) {
  QWidget window;
  QHBoxLayout layout(&window);
  Control first;
  Control second;
  for (Control* const control : {&first, &second}) {
    control->setFocusPolicy(Qt::TabFocus);
    layout.addWidget(control);
  }
  int changes = 0;
  second.OnFocusChange = [&] { ++changes; };
  Show(window);
  first.setFocus();
  QTest::keyClick(&first, Qt::Key_A);
  EXPECT_TRUE(first.hasFocus());
  QTest::keyClick(&first, Qt::Key_Return);
  EXPECT_TRUE(second.hasFocus());
  EXPECT_EQ(changes, 1);
}

TEST(Control, SizesTheWindowByItsGrip) {
  Control control;
  control.BorderProps().SetBorder(TZWDeBorder::zwdcb3DLowered);
  control.resize(100, 80);
  control.Resized = 0;
  control.SetShowStatusbar(true);
  EXPECT_EQ(control.Resized, 1);
  EXPECT_EQ(control.GetClientRect(), TRect(0, 0, 96, 60));
  EXPECT_EQ(control.minimumSizeHint(), QSize(20, 20));
  EXPECT_EQ(control.GetNCAreaAtPos({81, 70}), zwncStatusbar);
  EXPECT_EQ(control.GetNCAreaAtPos({82, 70}), zwncSizeGrip);
  EXPECT_EQ(control.GetNCAreaAtPos({82, 61}), zwncNone);

  Show(control);
  QTest::mousePress(&control, Qt::LeftButton, {}, {95, 75});
  QTest::mouseMove(&control, {105, 80});
  EXPECT_EQ(control.size(), QSize(110, 85));
  QTest::mouseMove(&control, {-300, -300});
  EXPECT_EQ(control.size(), QSize(20, 20));
  QTest::mouseRelease(&control, Qt::LeftButton, {}, {0, 0});
}

TEST(Control, GrowsWithItsChildrenAndItsFrame) {
  Control control;
  control.BorderProps().SetBorder(TZWDeBorder::zwdcb3DLowered);
  control.SetShowStatusbar(true);
  QWidget child(&control);
  child.setGeometry(2, 2, 40, 30);
  control.SetAutoSize(true);
  EXPECT_EQ(control.GetClientRect(), TRect(0, 0, 40, 30));
}

TEST(Control, CutsALongStatusText) {
  Control control;
  control.SetShowStatusbar(true);
  control.resize(100, 40);
  const auto darkAt = [&](int from, int to) {
    const QImage image = control.grab().toImage();
    for (int x = from; x < to; ++x) {
      for (int y = 25; y < 39; ++y) {
        if (image.pixelColor(x, y).lightness() < 60) return true;
      }
    }
    return false;
  };
  control.SetStatusbarText("Many, many words that are too long");
  EXPECT_TRUE(darkAt(0, 82));
  EXPECT_FALSE(darkAt(82, 100));
  control.SetStatusbarText("1");
  control.SetStatusbarAlignment(Qt::AlignRight);
  EXPECT_FALSE(darkAt(0, 60));
  EXPECT_TRUE(darkAt(60, 82));
}

TEST(Control, PlacesItsPicture) {
  using enum TZWDePictureOrient;
  Control control;
  control.resize(27, 25);
  QImage dot(10, 10, QImage::Format_RGB32);
  dot.fill(Qt::white);
  dot.setPixelColor(0, 0, Qt::red);
  control.PictureProps().Picture().SetImage(dot);
  control.PictureProps().SetHorizontalIndent(1);
  const auto reds = [&](TZWDePictureOrient orient) {
    control.PictureProps().SetOrient(orient);
    QImage image(27, 25, QImage::Format_RGB32);
    image.fill(Qt::blue);
    QPainter painter(&image);
    control.DrawPicture(painter);
    std::vector<QPoint> found;
    for (int y = 0; y < 25; ++y) {
      for (int x = 0; x < 27; ++x) {
        if (image.pixelColor(x, y) == QColor(Qt::red)) found.emplace_back(x, y);
      }
    }
    return found;
  };
  EXPECT_EQ(reds(zwdpoTopLeft), std::vector({QPoint(1, 0)}));
  EXPECT_EQ(reds(zwdpoBottomRight), std::vector({QPoint(16, 15)}));
  EXPECT_EQ(reds(zwdpoCenter), std::vector({QPoint(8, 7)}));
  EXPECT_EQ(reds(zwdpoTiled).size(), 9u);
  EXPECT_GT(reds(zwdpoStretch).size(), 3u);
  // The zoomed picture would be larger than any QImage.
  control.PictureProps().SetOrient(zwdpoTiled);
  QImage zoomed(1, 1, QImage::Format_RGB32);
  QPainter painter(&zoomed);
  control.PictureProps().Draw(painter, {-100000, 0, 300000, 300000}, {100000, 100000});
  EXPECT_EQ(zoomed.pixelColor(0, 0), QColor(Qt::red));
  control.PictureProps().SetVisible(false);
  EXPECT_TRUE(reds(zwdpoTopLeft).empty());
  EXPECT_TRUE(control.GetPictureRect().IsEmpty());
}

TEST(Control, KeepsThePlaceOfItsPictureInXML) {
  TZWDePictureProps props;
  props.SetHorizontalIndent(3);
  props.SetVerticalIndent(4);
  props.SetPictureIndex(-7);
  props.SetOrient(TZWDePictureOrient::zwdpoTiled);
  pugi::xml_document document;
  props.SaveToXML(document.append_child("Picture"));
  TZWDePictureProps read;
  read.LoadFromXML(document.first_child());
  EXPECT_EQ(read.HorizontalIndent(), 3);
  EXPECT_EQ(read.VerticalIndent(), 4);
  EXPECT_EQ(read.PictureIndex(), -1);
  EXPECT_EQ(read.Orient(), TZWDePictureOrient::zwdpoTiled);

  // OnChange must run when all properties of the new picture are set.
  TZWDePictureProps copy;
  int indent = 0;
  copy.OnChange = [&] { indent = copy.VerticalIndent(); };
  copy.Assign(read);
  EXPECT_EQ(indent, 4);

  ASSERT_TRUE(
      xml::Parse(document, "<Picture><Indent>9</Indent><Orient>7</Orient><Index/></Picture>"));
  read.LoadFromXML(document.first_child());
  EXPECT_EQ(read.VerticalIndent(), 9);
  EXPECT_EQ(read.HorizontalIndent(), 3);
  EXPECT_EQ(read.PictureIndex(), 0);
  EXPECT_EQ(read.Orient(), TZWDePictureOrient::zwdpoTiled);
}

TEST(Control, SavesItsPropertiesToAFile) {
  QTemporaryDir folder;
  const QString file = folder.filePath("control.txt");
  Control control;
  control.BorderProps().Assign(ThreeRings());
  control.PictureProps().SetOrient(TZWDePictureOrient::zwdpoTiled);
  control.PictureProps().SetPicturePath("a \"picture\"\n.png");
  control.SetColor(clBlue);
  control.SaveToFile(file);
  Control loaded;
  loaded.LoadFromFile(file);
  EXPECT_EQ(loaded.BorderProps().Settings(), ThreeRings());
  EXPECT_EQ(loaded.PictureProps().Orient(), TZWDePictureOrient::zwdpoTiled);
  EXPECT_EQ(loaded.PictureProps().PicturePath(), "a \"picture\"\n.png");
  EXPECT_EQ(loaded.Color(), clBlue);
  loaded.LoadFromFile(folder.filePath("missing.txt"));
  EXPECT_EQ(loaded.Color(), clBlue);
}

TEST(Control, StandsBesideItsCaption) {
  const TZWDeCaptionLayout left{{100, 50}, {16, 16}, {20, 10}, TZWDeImageLayout::zwilLeft, 3};
  EXPECT_EQ(left.ImageRect(), TRect(42 - 14, 17, 58 - 14, 33));
  EXPECT_EQ(left.TextRect(), TRect(40 + 12, 20, 60 + 12, 30));
  TZWDeCaptionLayout bottom = left;
  bottom.Layout = TZWDeImageLayout::zwilBottom;
  EXPECT_EQ(bottom.ImageRect(), TRect(42, 17 + 6, 58, 33 + 6));
  EXPECT_EQ(bottom.TextRect(), TRect(40, 20 - 9, 60, 30 - 9));
  bottom.Image = {};
  EXPECT_EQ(bottom.TextRect(), TRect(40, 20, 60, 30));
}

TEST(Control, TellsAChangeOnce) {
  Control control;
  int changes = 0;
  control.OnChange = [&] {
    ++changes;
    control.Change();
  };
  control.Change();
  control.Change();
  EXPECT_EQ(changes, 2);
}

TEST(StyleController, SharesItsBorder) {
  Control first;
  Control second;
  {
    TZWDeCustomStyleController controller;
    controller.BorderProps().SetWidth(2);
    first.SetStyleController(&controller);
    EXPECT_EQ(first.BorderProps().Width(), 2);
    second.SetStyleController(&controller);
    first.Resized = 0;
    controller.BorderProps().Assign(ThreeRings());
    EXPECT_EQ(first.Resized, 1);
    EXPECT_EQ(second.BorderProps().Settings(), ThreeRings());
    second.SetStyleController(nullptr);
    controller.BorderProps().BeginUpdate();
    controller.BorderProps().SetWidth(0);
    EXPECT_EQ(first.BorderProps().Width(), 3);
    controller.BorderProps().EndUpdate();
    EXPECT_EQ(first.BorderProps().Width(), 0);
  }
  EXPECT_EQ(second.BorderProps().Width(), 3);
  EXPECT_EQ(first.StyleController(), nullptr);
}

TEST(ActionLink, LeavesTheControlsOwnValues) {
  QAction action("Cut");
  Control control;
  control.SetAction(&action);
  EXPECT_EQ(control.Text(), "Cut");
  action.setText("Copy");
  EXPECT_EQ(control.Text(), "Copy");
  control.SetText("Mine");
  action.setText("Paste");
  action.setEnabled(false);
  EXPECT_EQ(control.Text(), "Mine");
  EXPECT_FALSE(control.isEnabled());
  action.setEnabled(true);
  int runs = 0;
  QObject::connect(&action, &QAction::triggered, [&] { ++runs; });
  QTest::mouseClick(&control, Qt::LeftButton, {}, {3, 3});
  EXPECT_EQ(runs, 1);
}

TEST(GraphicControl, ShowsWhatLiesBehindIt) {
  QWidget window;
  window.setStyleSheet("background: rgb(10, 200, 30)");
  TZWDeGraphicControl control(&window);
  control.BorderProps().Assign({.Border = TZWDeBorder::zwdcb3DRaised,
                                .InnerBorder = TZWDeBorder::zwdcbFlat,
                                .Width = 2,
                                .Color = clNone});
  QWidget content(&control);
  content.setGeometry(5, 5, 40, 20);
  content.hide();
  control.setGeometry(0, 0, 60, 60);
  EXPECT_EQ(control.ClientBounds(), TRect(5, 5, 55, 55));
  const QImage image = window.grab().toImage();
  EXPECT_EQ(image.pixelColor(30, 30), QColor(10, 200, 30));
  EXPECT_EQ(image.pixelColor(2, 30), QColor(10, 200, 30));
  EXPECT_NE(image.pixelColor(0, 30), QColor(10, 200, 30));

  content.show();
  control.SetAutoSize(true);
  EXPECT_EQ(control.size(), QSize(50, 30));
}

}  // namespace
}  // namespace orv
