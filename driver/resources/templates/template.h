// A window as a table of controls. Texts are English and are translated when the window is made;
// '&' marks the access key, and a label passes it on to the next control that takes input.
#pragma once

#include <map>
#include <utility>
#include <vector>

#include "drvreseng56_export.h"

namespace thermui::templates {

enum class Kind {
  Label,
  Note,
  Heading,
  Link,
  Edit,
  TextArea,
  Check,
  Radio,
  Button,
  ColorButton,
  DropDown,
  List,
  MultiList,
  Slider,
  Picture,
  Stretch,
  Row,
  Column,
  Choices,
  Group,
  EvenGrid,
};

enum Style : unsigned {
  kHidden = 1,
  kWide = 2,     // fills its column; without this, an edit is as wide as a number
  kSorted = 4,   // for lists
  kDefault = 8,  // the button that Enter presses
  kCentered = 16,
  kReadOnly = 32,
};

struct Control;
using Controls = std::vector<Control>;

struct Control {
  Kind Type;
  int Id = 0;  // 0: not accessible to code
  const char* Text = "";
  unsigned Styles = 0;
  Controls Children = {};
};

// The buttons at the bottom when the template is shown as a dialog. OK is control 1, Cancel 2 and
// Help 9. Close is control 2, or 1 with CloseThatStores. Esc always sends 2.
enum class Buttons { OkCancel, Close, CloseThatStores };

struct Template {
  const char* Caption;
  Controls Content;  // laid out as a Column
  Buttons DialogButtons = Buttons::OkCancel;
};

// All templates by their numbers. At first, these are the shipped ones; others can be added.
DRVRESENG56_EXPORT std::map<int, Template>& Templates();

// ---- Controls

inline Control Label(int id, const char* text = "", unsigned styles = 0) {
  return {Kind::Label, id, text, styles};
}
inline Control Label(const char* text) {
  return Label(0, text);
}
// A text of several lines.
inline Control Note(int id, const char* text = "", unsigned styles = 0) {
  return {Kind::Note, id, text, styles};
}
inline Control Note(const char* text) {
  return Note(0, text);
}
// A caption followed by a line, as at the top of a group.
inline Control Heading(int id, const char* text, unsigned styles = 0) {
  return {Kind::Heading, id, text, styles};
}
inline Control Link(int id) {
  return {Kind::Link, id};
}
inline Control Edit(int id, unsigned styles = 0) {
  return {Kind::Edit, id, "", styles};
}
inline Control TextArea(int id, unsigned styles = 0) {
  return {Kind::TextArea, id, "", styles};
}
inline Control Check(int id, const char* text, unsigned styles = 0) {
  return {Kind::Check, id, text, styles};
}
// A click clears the other radio buttons of the nearest Group or Choices around it.
inline Control Radio(int id, const char* text, unsigned styles = 0) {
  return {Kind::Radio, id, text, styles};
}
inline Control Button(int id, const char* text, unsigned styles = 0) {
  return {Kind::Button, id, text, styles};
}
inline Control ColorButton(int id, unsigned styles = 0) {
  return {Kind::ColorButton, id, "", styles};
}
inline Control DropDown(int id, unsigned styles = 0) {
  return {Kind::DropDown, id, "", styles};
}
inline Control List(int id, unsigned styles = 0) {
  return {Kind::List, id, "", styles};
}
inline Control MultiList(int id) {
  return {Kind::MultiList, id};
}
inline Control Slider(int id) {
  return {Kind::Slider, id};
}
inline Control PictureBox(int id, unsigned styles = 0) {
  return {Kind::Picture, id, "", styles};
}
// An empty control that takes the remaining space in a row or column.
inline Control Stretch() {
  return {Kind::Stretch};
}

// ---- Layout

// A row of controls. The cells of all rows in a column are aligned; the last cell of a short row
// takes the remaining width.
inline Control Row(Controls cells) {
  return {Kind::Row, 0, "", 0, std::move(cells)};
}
inline Control Column(Controls lines) {
  return {Kind::Column, 0, "", 0, std::move(lines)};
}
// A column whose radio buttons form a group.
inline Control Choices(Controls lines) {
  return {Kind::Choices, 0, "", 0, std::move(lines)};
}
// Choices under a heading. `id` is the number of the heading alone: hiding or disabling it does not
// affect the other controls.
inline Control Group(int id, const char* caption, Controls lines) {
  return {Kind::Group, id, caption, 0, std::move(lines)};
}
inline Control Group(const char* caption, Controls lines) {
  return Group(0, caption, std::move(lines));
}
// Rows of columns or groups that all have the same width.
inline Control EvenGrid(Controls rows) {
  return {Kind::EvenGrid, 0, "", 0, std::move(rows)};
}
inline Control SideBySide(Controls columns) {
  return EvenGrid({Row(std::move(columns))});
}

}  // namespace thermui::templates
