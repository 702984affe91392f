#include "driver/resources/qt/widgets.h"

#include <QCheckBox>
#include <QComboBox>
#include <QLineEdit>
#include <QListWidget>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QRadioButton>
#include <QSlider>
#include <QToolButton>

#include "driver/resources/qt/heading.h"
#include "driver/resources/qt/picture_view.h"
#include "driver/resources/qt/qt_text.h"

namespace thermui {
namespace {

using templates::Control;
using templates::Kind;

int DigitsWide(const QWidget* widget, int digits) {
  return widget->fontMetrics().horizontalAdvance(u'0') * digits;
}

QWidget* MakeLabel(const Control& control, QWidget* parent) {
  auto* const label = new QLabel(Translated(control.Text), parent);
  label->setTextFormat(Qt::PlainText);
  label->setWordWrap(control.Type == Kind::Note);
  if (control.Styles & templates::kCentered) label->setAlignment(Qt::AlignCenter);
  return label;
}

QWidget* MakeLink(QWidget* parent) {
  auto* const link = new QToolButton(parent);
  QFont font = link->font();
  font.setUnderline(true);
  link->setFont(font);
  link->setAutoRaise(true);
  link->setCursor(Qt::PointingHandCursor);
  return link;
}

QWidget* MakeEdit(const Control& control, QWidget* parent) {
  auto* const edit = new QLineEdit(parent);
  edit->setReadOnly(control.Styles & templates::kReadOnly);
  if (control.Styles & templates::kWide)
    edit->setMinimumWidth(DigitsWide(edit, 22));
  else
    edit->setFixedWidth(DigitsWide(edit, 11));
  return edit;
}

QWidget* MakeTextArea(const Control& control, QWidget* parent) {
  auto* const area = new QPlainTextEdit(parent);
  area->setReadOnly(control.Styles & templates::kReadOnly);
  area->setTabChangesFocus(true);
  return area;
}

QWidget* MakeBrowseButton(QWidget* parent) {
  auto* const button = new QToolButton(parent);
  button->setText(QStringLiteral("..."));
  button->setFocusPolicy(Qt::StrongFocus);
  return button;
}

QWidget* MakeButton(const Control& control, QWidget* parent) {
  if (control.Text == std::string_view("...")) return MakeBrowseButton(parent);
  auto* const button = new QPushButton(Translated(control.Text), parent);
  button->setAutoDefault(control.Styles & templates::kDefault);
  button->setDefault(control.Styles & templates::kDefault);
  return button;
}

QWidget* MakeColorButton(QWidget* parent) {
  auto* const button = new QPushButton(parent);
  button->setAutoDefault(false);
  button->setIconSize({DigitsWide(button, 7), button->fontMetrics().height()});
  return button;
}

QWidget* MakeDropDown(QWidget* parent) {
  auto* const box = new QComboBox(parent);
  box->setSizeAdjustPolicy(QComboBox::AdjustToContents);
  box->setMinimumContentsLength(6);
  return box;
}

QWidget* MakeList(const Control& control, QWidget* parent) {
  auto* const list = new QListWidget(parent);
  list->setUniformItemSizes(true);
  list->setSortingEnabled(control.Styles & templates::kSorted);
  if (control.Type == Kind::MultiList) list->setSelectionMode(QAbstractItemView::MultiSelection);
  return list;
}

QWidget* MakeKind(const Control& control, QWidget* parent) {
  switch (control.Type) {
    case Kind::Heading:
      return new Heading(Translated(control.Text), parent);
    case Kind::Link:
      return MakeLink(parent);
    case Kind::Edit:
      return MakeEdit(control, parent);
    case Kind::TextArea:
      return MakeTextArea(control, parent);
    case Kind::Check:
      return new QCheckBox(Translated(control.Text), parent);
    case Kind::Radio:
      return new QRadioButton(Translated(control.Text), parent);
    case Kind::Button:
      return MakeButton(control, parent);
    case Kind::ColorButton:
      return MakeColorButton(parent);
    case Kind::DropDown:
      return MakeDropDown(parent);
    case Kind::List:
    case Kind::MultiList:
      return MakeList(control, parent);
    case Kind::Slider:
      return new QSlider(Qt::Horizontal, parent);
    case Kind::Picture:
      return new PictureView(control.Styles & templates::kWide, parent);
    default:
      return MakeLabel(control, parent);
  }
}

}  // namespace

QWidget* MakeWidget(const Control& control, QWidget* parent) {
  QWidget* const widget = MakeKind(control, parent);
  if (control.Styles & templates::kHidden) widget->hide();
  return widget;
}

QPushButton* AddStandardButton(QDialogButtonBox& box, QDialogButtonBox::StandardButton kind,
                               const char* text) {
  QPushButton* const button = box.addButton(kind);
  button->setText(Translated(text));
  return button;
}

}  // namespace thermui
