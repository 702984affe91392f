// Tests the dialogs for the page and for the view.
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>

#include "common/testing/dialog_answers.h"
#include "common/text/translate.h"
#include "model/objects/boxes/rectangle.h"
#include "model/testing/document_fixture.h"
#include "packages/framework/controls/color_selector.h"
#include "plugins/designer/settings/page_setup_dialog.h"
#include "plugins/designer/settings/view_settings_dialog.h"

namespace orv::testing {
namespace {

template <typename T = TzelSpinEdit>
T& Field(QDialog& dialog, const char* caption) {
  for (const QLabel* const label : dialog.findChildren<QLabel*>())
    if (label->text().remove(u'&') == Tr(caption)) return dynamic_cast<T&>(*label->buddy());
  throw std::runtime_error(caption);
}

void Choose(QComboBox& box, int index) {
  box.setCurrentIndex(index);
  emit box.activated(index);
}

class SettingsTest : public DocumentTest {
 protected:
  SettingsTest() {
    // In stored files, the paper size need not match the sizes of label and gap.
    const TItemUpdate update(Layout);
    Layout.SetWidth(50.004);
    Layout.SetPageWidth(53.004);
    Layout.SetHeight(30);
    Layout.SetPageHeight(40);
    Layout.SetGap(2);
  }

  TzelLayoutProperties& Layout = Document.LayoutProperties();
  TzelUserSettings& Settings = Document.UserSettings();
};

TEST_F(SettingsTest, CancelAndAnUntouchedOKChangeNothing) {
  for (const auto unit : {TzelMeasuringUnit::zelmuMM, TzelMeasuringUnit::zelmuINCH}) {
    Layout.SetMeasuringUnit(unit);
    Settings.SetGridColor(clNone);
    Settings.SetGridSizeX(2.54);
    Document.SetIsModified(false);
    const QString before = XmlOf(Layout) + XmlOf(Settings);
    TfrmPageSetupDlg(nullptr, Layout).accept();
    TfrmGridOptions(nullptr, Settings, Layout, {}).accept();
    TfrmPageSetupDlg page(nullptr, Layout);
    Field(page, "LabelWidth").setValue(3);
    page.reject();
    TfrmGridOptions view(nullptr, Settings, Layout, {});
    Field(view, "X").setValue(3);
    view.reject();
    EXPECT_EQ(XmlOf(Layout) + XmlOf(Settings), before);
    EXPECT_FALSE(Document.IsModified());
  }
}

TEST_F(SettingsTest, TheGridIsSetInTheUnitThatIsChosen) {
  TfrmGridOptions dialog(nullptr, Settings, Layout, {});
  Choose(Field<QComboBox>(dialog, "MeasuringUnit"), 1);
  Field(dialog, "X").setValue(0.125);
  dialog.accept();
  EXPECT_NEAR(Settings.GridSizeX(), 3.175, 1e-9);
  TfrmGridOptions again(nullptr, Settings, Layout, {});
  EXPECT_NEAR(Field(again, "X").value(), 0.125, 1e-9);
}

TEST_F(SettingsTest, NewObjectsTakeTheDefaultsUnlessTheirLayerHasItsOwn) {
  Document.GetActiveLayer();
  TZWDeLayer& own = *Document.Layers().GetLayer(Document.Layers().NewLayer());
  own.ObjectsDefaultProperties().Pen.Width = 2;
  TfrmGridOptions dialog(nullptr, Settings, Layout, {});
  Field(dialog, "LineSize").setValue(0.7);
  for (TzelColorSelector* const color : dialog.findChildren<TzelColorSelector*>()) {
    color->SetSelectedColor(clRed);
    emit color->ColorSelected(clRed);
  }
  dialog.accept();
  const TZWDeShapePen& pen = Add<TzelRectangle>().Pen();
  EXPECT_FLOAT_EQ(pen.Width(), 0.7f);
  EXPECT_EQ(pen.Color(), clRed);
  EXPECT_FLOAT_EQ(Add<TzelRectangle>(&own).Pen().Width(), 2);
  // The other layer keeps its own colour. Otherwise all its objects would be printed in colour.
  EXPECT_EQ(own.ObjectsDefaultProperties().Pen.Color, clBlack);
}

TEST_F(SettingsTest, LabelGapAndPaperFollowEachOther) {
  struct TCase {
    const char* Typed;
    double Value;
    const char* Follower;
    double Expected;
  };
  for (const TCase& c :
       {TCase{"LabelWidth", 60, "PageWidth", 63}, TCase{"Horizontal gap", 5, "PageWidth", 55.004},
        TCase{"PageWidth", 60, "Horizontal gap", 9.996}, TCase{"LabelHeight", 20, "PageHeight", 22},
        TCase{"Gap", 5, "PageHeight", 35}, TCase{"PageHeight", 50, "LabelHeight", 48}}) {
    TfrmPageSetupDlg dialog(nullptr, Layout);
    Field(dialog, c.Typed).setValue(c.Value);
    EXPECT_NEAR(Field(dialog, c.Follower).FloatValue(), c.Expected, 1e-9) << c.Typed;
  }
}

TEST_F(SettingsTest, AddedColumnsGetTheirGapAndTheHeightStays) {
  Document.SetIsModified(false);
  TfrmPageSetupDlg dialog(nullptr, Layout);
  EXPECT_TRUE(Field(dialog, "Horizontal gap").isHidden());
  Field(dialog, "LabelColumns").setValue(2);
  dialog.accept();
  EXPECT_NEAR(Layout.LayoutGrid().ColumnsGap(), 3, 1e-9);
  EXPECT_EQ(Layout.Height(), 30);
  EXPECT_EQ(Layout.PageHeight(), 40);
  EXPECT_TRUE(Document.IsModified());
}

TEST_F(SettingsTest, InchesAreStoredAsMillimetresAndThePaperAsItIsShown) {
  TfrmPageSetupDlg dialog(nullptr, Layout);
  Choose(Field<QComboBox>(dialog, "MeasuringUnit"), 1);
  Field(dialog, "LabelWidth").setValue(2);
  Choose(Field<QComboBox>(dialog, "MeasuringUnit"), 0);
  Field(dialog, "PageWidth").setValue(200);  // more than the label with the largest gap
  dialog.accept();
  EXPECT_DOUBLE_EQ(Layout.Width(), 50.8);
  EXPECT_EQ(Layout.Height(), 30);
  EXPECT_EQ(Layout.PageWidth(), 200);
}

TEST_F(SettingsTest, TheBackgroundPictureIsLoadedOnlyWhenItsNameChanges) {
  const auto confirm = [&](const QString& file, double grid) {
    TfrmGridOptions dialog(nullptr, Settings, Layout, {});
    Field<TzelButtonEdit>(dialog, "Filename").Edit().setText(file);
    Field(dialog, "X").setValue(grid);
    Field(dialog, "VerticalIndent").setValue(grid);
    dialog.accept();
    return dialog.result() == QDialog::Accepted;
  };
  QImage image(8, 4, QImage::Format_RGB32);
  image.fill(Qt::red);
  const QString file = PathOf("paper.png");
  image.save(file);
  const TZWDePictureProps& picture = Settings.BackgroundPicture();
  EXPECT_TRUE(confirm(file, 2));
  QFile::remove(file);
  EXPECT_TRUE(confirm(file, 3));
  EXPECT_EQ(picture.Width(), 8);
  EXPECT_EQ(picture.VerticalIndent(), 3);

  TDialogAnswers answers;
  answers.Press("OK");
  EXPECT_FALSE(confirm(PathOf("missing.png"), 4));
  EXPECT_EQ(picture.PicturePath(), file);
  EXPECT_EQ(Settings.GridSizeX(), 3);

  EXPECT_TRUE(confirm("", 5));
  EXPECT_FALSE(picture.HasPicture());
}

}  // namespace
}  // namespace orv::testing
