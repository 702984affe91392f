// Tests all fields of the dialog for every kind of object, in millimetres and in inches.
#include <QComboBox>
#include <QLabel>
#include <QRadioButton>
#include <QRegularExpression>
#include <QTabBar>
#include <QTest>
#include <QToolButton>

#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "model/objects/text/text.h"
#include "packages/framework/controls/choice_list.h"
#include "packages/framework/controls/color_selector.h"
#include "packages/framework/translation/language.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"

namespace orv::testing {
namespace {

class AllFields : public PropertiesTest,
                  public ::testing::WithParamInterface<std::tuple<const char*, bool>> {
 protected:
  AllFields() {
    const auto [className, inInches] = GetParam();
    if (inInches) Document.LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
    Object = &Put(className);
    // Sets values that no field can show exactly, and settings that enable further fields.
    Object->Pen().SetWidth(0.123f);
    if (Object->Has(TZWDeShapeStyle::zwssUsesPicture))
      Object->Picture().LoadFromFile(PictureFile("old.png", 8));
    if (auto* const text = dynamic_cast<TzelText*>(Object)) {
      text->TextFont().SetHeight(3.4567f);
      text->SetTracking(0.04f);
      text->Brush().SetColor(clRed);
      text->SetUseKeyword(true);
      text->SetUseGlobalSettingsForKeyword(false);
    }
    if (auto* const counter = dynamic_cast<TzelCounter*>(Object)) {
      counter->SetMaxValue(4711);
      counter->SetFilePath(PathOf("old.cpt"));
      counter->SetSaveToFile(true);
    }
    Editor.SetModified(false);
  }

  // Changes the field's value as the user would.
  void Change(TFormField& field) {
    QWidget& control = field.Control();
    if (auto* const spin = qobject_cast<QAbstractSpinBox*>(&control)) {
      spin->stepBy(field.Caption() == std::string_view("MaxWidth") ? 30 : 3);
    } else if (auto* const checks = qobject_cast<TzelCheckListEdit*>(&control)) {
      checks->SetChecked(6);
    } else if (auto* const list = qobject_cast<QComboBox*>(&control)) {
      Enter(control, (list->currentIndex() + 1) % list->count());
    } else if (qobject_cast<TzelColorSelector*>(&control)) {
      Enter(control, 0x336699);
    } else if (auto* const box = qobject_cast<QAbstractButton*>(&control)) {
      box->click();
    } else if (qobject_cast<TzelButtonEdit*>(&control)) {
      Enter(control,
            IsOneOf<TzelCounter>(*Object) ? PathOf("new.cpt") : PictureFile("new.png", 16));
    } else if (const auto buttons = control.findChildren<QAbstractButton*>(); !buttons.isEmpty()) {
      (*std::ranges::find_if_not(buttons, &QAbstractButton::isChecked))->click();
    } else {
      Enter(control, "Other");
    }
  }

  TZWDeShapeBase* Object;
};

TEST_P(AllFields, UntouchedOKAndCancelChangeNothing) {
  const QString before = Xml();
  Document.SetIsModified(false);
  EXPECT_TRUE(Edit(*Object, [] {}).IsOK());
  EXPECT_EQ(Xml(), before);
  EXPECT_FALSE(Document.IsModified());
  const auto changeAll = [&] {
    for (TFormField* const field : Dialog->Fields())
      if (field->Control().isEnabled()) Change(*field);
  };
  EXPECT_FALSE(Edit(*Object, changeAll, false).IsOK());
  EXPECT_EQ(Xml(), before);
  EXPECT_EQ(UndoSteps(), 0);
}

TEST_P(AllFields, EachChangeIsStoredAsOneStepOfUndo) {
  size_t count = 0;
  Edit(
      *Object, [&] { count = Dialog->Fields().size(); }, false);
  ASSERT_GT(count, 2u);
  for (size_t i = 0; i < count; ++i) {
    const QString before = Xml();
    std::string caption;
    QVariant entered;
    Document.SetIsModified(false);
    Edit(*Object, [&] {
      TFormField& field = *Dialog->Fields()[i];
      caption = field.Caption();
      // This field is disabled here: the counter is saved to a file, which excludes saving it in
      // the printer.
      if (!field.Control().isEnabled() || caption == "StandaloneSave") return;
      if (!field.Control().isVisibleTo(field.Control().parentWidget())) return;
      Change(field);
      entered = field.Value<QVariant>();
    });
    if (!entered.isValid()) continue;
    SCOPED_TRACE("field " + std::to_string(i) + " " + caption);
    const QString after = Xml();
    EXPECT_TRUE(after != before);
    EXPECT_TRUE(Document.IsModified());
    ASSERT_EQ(UndoSteps(), 1);
    Editor.Undo();
    ASSERT_EQ(Xml().toStdString(), before.toStdString());
    Editor.Redo();
    ASSERT_EQ(Xml().toStdString(), after.toStdString());
    Editor.Undo();
  }
}

INSTANTIATE_TEST_SUITE_P(
    Kinds, AllFields,
    ::testing::Combine(::testing::Values("TzelText", "TzelBC_Code128", "TzelBC_DataMatrix",
                                         "TzelPicture", "TzelRectangle", "TzelPolyLine",
                                         "TzelPolyBezier", "TzelArc", "TzelPolygon", "TzelEllipse",
                                         "TzelCircle", "TzelPackPackage", "TzelDateTime",
                                         "TzelCounter", "TzelPrompt", "TzelFormula"),
                       ::testing::Bool()),
    [](const auto& info) {
      return std::get<0>(info.param) + std::string(std::get<1>(info.param) ? "_in" : "_mm");
    });

using DialogTexts = PropertiesTest;

TEST_F(DialogTexts, NoKeyShowsAndNoIconIsMissing) {
  static const QRegularExpression kKey("^@|[a-z][A-Z][a-z]|^(zel|zwd)");
  for (const char* const language : {"en_US", "de_DE"}) {
    UseLanguage(language);
    Edit(Put<TzelText>(), [&] {
      QStringList texts;
      for (const QWidget* const widget : Dialog->findChildren<QWidget*>()) {
        if (qobject_cast<const QLabel*>(widget) || qobject_cast<const QAbstractButton*>(widget))
          texts += widget->property("text").toString();
        const auto* const list = qobject_cast<const QComboBox*>(widget);
        for (int i = 0; list && !list->inherits("orv::TzelFontComboBox") && i < list->count(); ++i)
          texts += list->itemText(i);
        const auto* const button = qobject_cast<const QToolButton*>(widget);
        if (button && button->text().isEmpty() && !qobject_cast<QTabBar*>(button->parent())) {
          EXPECT_FALSE(button->icon().isNull()) << button->accessibleName().toStdString();
        }
        if (const auto* const page = dynamic_cast<const TPropertyPage*>(widget);
            page && page->IsOpen())
          texts += page->Help().Body.left(1);
      }
      for (const TRegisterBarcodeInfosRec& symbology : TzelRegisterBarcode::GetEnumerator()) {
        texts += TzelRegisterBarcode::GetBarcodeHelpText(symbology.BCShapeClass).left(1);
        for (const TPublishedProperty* const option :
             symbology.BCShapeClass->Create()->Published().All()) {
          if (option->Category != std::string_view("Barcode") ||
              option->Name == std::string_view("BarcodeType") ||
              option->Name == std::string_view("MarkEachCellSeparately"))
            continue;
          texts += Tr(option->Name);
          for (const char* const member : option->Members) texts += Tr(member);
        }
      }
      for (const QString& text : texts)
        EXPECT_FALSE(WithoutMnemonic(text).contains(kKey)) << text.toStdString();
    });
  }
  UseLanguage("en_US");
}

}  // namespace
}  // namespace orv::testing
