#include "plugins/designer/properties/tests/dialog_fixture.h"

#include <QApplication>
#include <QCheckBox>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QTest>

#include "drawing/containers/shape_tree.h"
#include "drawing/geometry/convert.h"
#include "model/testing/full_label.h"
#include "packages/framework/controls/color_selector.h"
#include "packages/framework/look/app_style.h"
#include "packages/framework/translation/language.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/source_tree.h"

namespace orv::testing {

void Enter(QWidget& control, const QVariant& value) {
  if (auto* const spin = qobject_cast<QDoubleSpinBox*>(&control))
    return spin->setValue(value.toDouble());
  if (auto* const box = qobject_cast<QAbstractButton*>(&control); box && box->isCheckable()) {
    if (box->isChecked() != value.toBool()) box->click();
  } else if (auto* const colors = qobject_cast<TzelColorSelector*>(&control)) {
    colors->SetSelectedColor(TColor(value.toInt()));
    emit colors->ColorSelected(colors->SelectedColor());
  } else if (auto* const list = qobject_cast<QComboBox*>(&control)) {
    list->setCurrentIndex(value.typeId() == QMetaType::QString ? list->findText(value.toString())
                                                               : value.toInt());
    emit list->activated(list->currentIndex());
  } else if (auto* const memo = qobject_cast<QPlainTextEdit*>(control.focusProxy())) {
    memo->setPlainText(value.toString());
  } else {
    auto* const line = qobject_cast<QLineEdit*>(&control) ?: control.findChild<QLineEdit*>();
    line->selectAll();
    line->del();
    QTest::keyClicks(line, value.toString());
  }
}

QWidget& Labelled(const QWidget& window, const QString& caption) {
  for (QWidget* const widget : window.findChildren<QWidget*>()) {
    if (!widget->isVisibleTo(&window) ||
        WithoutMnemonic(widget->property("text").toString()) != caption)
      continue;
    const auto* const label = qobject_cast<QLabel*>(widget);
    return label ? *label->buddy() : *widget;
  }
  throw std::runtime_error("No control " + caption.toStdString());
}

void Press(const QWidget& window, const char* buttonName) {
  for (QAbstractButton* const button : window.findChildren<QAbstractButton*>(buttonName))
    if (button->isVisibleTo(&window)) return button->click();
  throw std::runtime_error(std::string("No button ") + buttonName);
}

QModelIndex RowOf(const QTreeView& tree, const QString& start) {
  const QAbstractItemModel& model = *tree.model();
  return model
      .match(model.index(0, 0), Qt::DisplayRole, start, 1, Qt::MatchStartsWith | Qt::MatchRecursive)
      .value(0);
}

PropertiesTest::PropertiesTest() {
  ApplyAppStyle(TzelAppStyle::Silver);
  UseLanguage("en_US");
  Document.CreateNewLayer();
  Document.SetSurface(&Editor);
  RegisterSampleVariable();
}

PropertiesTest::~PropertiesTest() {
  Document.SetSurface(nullptr);
}

TZWDeShapeBase& PropertiesTest::Put(const QString& className) {
  ShapePtr made = MakeObject(className, 0);
  if (className == "TzelPackPackage") {
    made = MakeShape<TzelPackPackage>();
    for (const int number : {0, 7}) AsContainer(*made)->Add(MakeObject("TzelRectangle", number));
  }
  TZWDeShapeBase& object = *made;
  Document.GetActiveLayer()->Add(std::move(made));
  if (IsOneOf<TDrawnObject>(object)) object.SetMMPosition(TZWDeShapeRefPos::zwrpTopLeft, 10, 20);
  Editor.SetModified(false);
  return object;
}

void PropertiesTest::WhenShown(const TDialogUse& use, bool confirm) const {
  Answers.Add([=](QDialog& dialog) {
    use(dialog);
    if (confirm && dialog.isVisible()) dialog.accept();
  });
}

void PropertiesTest::WhenTold(QString& text, int button) const {
  Answers.Add([&text, button](QDialog& dialog) {
    auto& box = dynamic_cast<QMessageBox&>(dialog);
    text = box.text();
    box.button(static_cast<QMessageBox::StandardButton>(button))->click();
  });
}

TShapeDlgResult PropertiesTest::Edit(TZWDeShapeBase& object, const std::function<void()>& use,
                                     bool confirm, TSDPageSelect page) {
  WhenShown([&](QDialog& dialog) { Dialog = &dynamic_cast<TfrmShapePropDlg&>(dialog), use(); },
            confirm);
  return ShowShapeDlg(&Editor, Editor, Document, &object, page, TzelLayoutObject::zelText, true);
}

TShapeDlgResult PropertiesTest::Make(TzelLayoutObject kind, const std::function<void()>& use,
                                     bool confirm) {
  WhenShown([&](QDialog& dialog) { Dialog = &dynamic_cast<TfrmShapePropDlg&>(dialog), use(); },
            confirm);
  return ShowShapeDlg(&Editor, Editor, Document, nullptr, sdpsVariable, kind);
}

TFormField& PropertiesTest::Field(std::string_view caption, int nth) const {
  for (TFormField* const field : Dialog->Fields())
    if (field->Caption() == caption && nth-- == 0) return *field;
  throw std::runtime_error("No field " + std::string(caption));
}

void PropertiesTest::ChooseSource(const QString& start) const {
  for (QTreeView* const tree : QApplication::activeModalWidget()->findChildren<QTreeView*>()) {
    if (dynamic_cast<TSourceTree*>(tree) && RowOf(*tree, start).isValid())
      return tree->setCurrentIndex(RowOf(*tree, start));
  }
  throw std::runtime_error("No source " + start.toStdString());
}

QString PropertiesTest::Refusal() const {
  QString text;
  WhenTold(text, QMessageBox::Ok);
  Dialog->accept();
  EXPECT_TRUE(Dialog->isVisible());
  QApplication::processEvents();
  return text;
}

QString PropertiesTest::Xml() const {
  pugi::xml_document document;
  for (const ShapePtr& object : Document.GetLayer(0)->Items())
    SaveShapeTree(*object, document.append_child("o"));
  return QString::fromUtf8(xml::ToText(document)).replace("><", ">\n<");
}

QString PropertiesTest::PictureFile(const char* name, int width) {
  QImage image(width, 8, QImage::Format_RGB32);
  image.fill(Qt::red);
  image.save(PathOf(name));
  return PathOf(name);
}

}  // namespace orv::testing
