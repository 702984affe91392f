#include "driver/resources/qt/form.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QFocusEvent>
#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QPlainTextEdit>
#include <QSlider>

#include "base/one_of.h"
#include "driver/resources/qt/widgets.h"

namespace thermui {
namespace {

using base::IsOneOf;
using templates::Control;
using templates::Controls;
using templates::Kind;

constexpr int kSpacing = 6;
constexpr int kGroupIndent = 12;
constexpr int kGroupGap = 6;

bool IsLayout(const Control& control) {
  return control.Type >= Kind::Row;
}

bool TakesHeight(const Control& control) {
  return IsOneOf(control.Type, Kind::List, Kind::MultiList, Kind::TextArea) ||
         std::ranges::any_of(control.Children, TakesHeight);
}

bool TakesWidth(const Control& control) {
  return (control.Styles & templates::kWide && control.Type != Kind::Button) ||
         IsOneOf(control.Type, Kind::List, Kind::MultiList, Kind::TextArea, Kind::Slider,
                 Kind::Note, Kind::Heading, Kind::Picture, Kind::Group, Kind::EvenGrid) ||
         std::ranges::any_of(control.Children, TakesWidth);
}

int ColumnCount(const Controls& lines) {
  size_t count = 1;
  for (const Control& line : lines)
    if (line.Type == Kind::Row) count = std::max(count, line.Children.size());
  return static_cast<int>(count);
}

bool HasUseForSpareWidth(const Control& cell) {
  return TakesWidth(cell) || cell.Type == Kind::Stretch;
}

// True for a row whose last cell is aligned to the right border.
bool IsPushedToBorder(const Control& line) {
  return line.Type == Kind::Row &&
         std::any_of(line.Children.begin(), line.Children.end() - 1, HasUseForSpareWidth);
}

}  // namespace

Form::Form(const Controls& content, Listener listener, QWidget* parent)
    : QWidget(parent), FListener(std::move(listener)) {
  setLayout(MakeColumn(content, FRadioGroups.emplace_back()));
}

// Stops events from the widgets: they are destroyed after the members and would still report a lost
// focus.
Form::~Form() {
  for (const auto& [control, widget] : FControls) {
    if (!isAncestorOf(widget)) continue;
    widget->removeEventFilter(this);
    widget->disconnect(this);
  }
}

void Form::AddButton(int control, QAbstractButton* button) {
  Listen(control, button);
}

QLayout* Form::MakeLayout(const Control& control, RadioGroup& radios) {
  if (control.Type == Kind::Group) return MakeGroup(control);
  if (control.Type == Kind::Choices)
    return MakeColumn(control.Children, FRadioGroups.emplace_back());
  if (control.Type == Kind::Column) return MakeColumn(control.Children, radios);
  if (control.Type == Kind::Row) return MakeColumn({control}, radios);
  auto* const grid = new QGridLayout;
  grid->setHorizontalSpacing(2 * kGroupIndent);
  grid->setVerticalSpacing(kSpacing);
  for (int row = 0; const Control& line : control.Children) {
    for (int column = 0; const Control& child : line.Children) {
      Place(*grid, row, column, 1, child, radios);
      grid->setColumnStretch(column++, 1);
    }
    ++row;
  }
  return grid;
}

// Spare room goes to the controls that have a use for it, or else to a last, empty row and column.
QGridLayout* Form::MakeColumn(const Controls& lines, RadioGroup& radios) {
  auto* const grid = new QGridLayout;
  grid->setContentsMargins({});
  grid->setHorizontalSpacing(kSpacing + 2);
  grid->setVerticalSpacing(kSpacing);
  const int columns = ColumnCount(lines);
  const int end = columns + std::ranges::none_of(lines, IsPushedToBorder);
  int row = 0;
  for (const Control& line : lines) {
    if (line.Type == Kind::Row)
      PlaceRow(*grid, row, end, line.Children, radios);
    else
      Place(*grid, row, 0, end, line, radios);
    if (TakesHeight(line) || line.Type == Kind::Stretch) grid->setRowStretch(row, 1000);
    ++row;
  }
  grid->setRowStretch(row, 1);
  if (end > columns) grid->setColumnStretch(columns, 1);
  return grid;
}

QLayout* Form::MakeGroup(const Control& group) {
  auto* const layout = new QVBoxLayout;
  layout->setSpacing(kSpacing);
  RadioGroup& radios = FRadioGroups.emplace_back();
  layout->addWidget(AddControl(templates::Heading(group.Id, group.Text), radios));
  QGridLayout* const content = MakeColumn(group.Children, radios);
  // A group with a number may be hidden and must then take no space.
  content->setContentsMargins(kGroupIndent, 0, 0, group.Id == 0 ? kGroupGap : 0);
  layout->addLayout(content, 1);
  return layout;
}

void Form::PlaceRow(QGridLayout& grid, int row, int end, const Controls& cells,
                    RadioGroup& radios) {
  for (int column = 0; const Control& cell : cells) {
    const bool takesRest = &cell == &cells.back() &&
                           (TakesWidth(cell) || !IsOneOf(cell.Type, Kind::Edit, Kind::DropDown));
    Place(grid, row, column, takesRest ? end - column : 1, cell, radios);
    if (!takesRest && HasUseForSpareWidth(cell)) grid.setColumnStretch(column, 1000);
    ++column;
  }
}

void Form::Place(QGridLayout& grid, int row, int column, int span, const Control& control,
                 RadioGroup& radios) {
  if (control.Type == Kind::Stretch) return;
  if (IsLayout(control)) return grid.addLayout(MakeLayout(control, radios), row, column, 1, span);
  Qt::Alignment alignment;
  if (span > 1 && !(control.Styles & templates::kWide) && !TakesWidth(control))
    alignment = Qt::AlignLeft;
  if (control.Type == Kind::Link) alignment = Qt::AlignHCenter;
  grid.addWidget(AddControl(control, radios), row, column, 1, span, alignment);
}

QWidget* Form::AddControl(const Control& control, RadioGroup& radios) {
  QWidget* const widget = MakeWidget(control, this);
  if (control.Type == Kind::Label) {
    auto* const label = static_cast<QLabel*>(widget);
    FLabelWithKey = label->text().contains(u'&') ? label : nullptr;
  } else if (FLabelWithKey && widget->focusPolicy() != Qt::NoFocus) {
    std::exchange(FLabelWithKey, nullptr)->setBuddy(widget);
  }
  if (control.Type == Kind::Radio) radios.Add(static_cast<QAbstractButton*>(widget));
  if (control.Id != 0) Listen(control.Id, widget);
  return widget;
}

void Form::Listen(int control, QWidget* widget) {
  FControls[control] = widget;
  widget->setObjectName(QString::number(control));
  const auto report = [=, this](auto* sender, auto signal, Notification notification) {
    if (sender) connect(sender, signal, this, [=, this] { FListener(control, notification); });
  };
  report(Find<QAbstractButton>(control), &QAbstractButton::clicked, Notification::Clicked);
  report(Find<QComboBox>(control), &QComboBox::activated, Notification::SelectionChanged);
  report(Find<QListWidget>(control), &QListWidget::itemSelectionChanged,
         Notification::SelectionChanged);
  report(Find<QListWidget>(control), &QListWidget::itemDoubleClicked, Notification::DoubleClicked);
  report(Find<QLineEdit>(control), &QLineEdit::textEdited, Notification::TextChanged);
  report(Find<QPlainTextEdit>(control), &QPlainTextEdit::textChanged, Notification::TextChanged);
  report(Find<QSlider>(control), &QSlider::valueChanged, Notification::Scrolled);
  if (Find<QLineEdit>(control)) widget->installEventFilter(this);
}

bool Form::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() == QEvent::FocusOut &&
      !IsOneOf(static_cast<QFocusEvent*>(event)->reason(), Qt::PopupFocusReason,
               Qt::ActiveWindowFocusReason))
    FListener(watched->objectName().toInt(), Notification::FocusLost);
  return false;
}

}  // namespace thermui
