#include "barcode/databar/layout.h"

namespace barq::databar {
namespace {

Picture Start(int width, const Composite& composite, const Dimensions& size, int left = 0) {
  Picture picture;
  picture.Width = width;
  for (const ModuleRow& row : composite.Rows) picture.Add(row, size.CompositeRow, left);
  return picture;
}

// Returns the middle row between the separators of two rows, in which dark and light modules
// alternate.
ModuleRow MiddleRow(size_t width) {
  ModuleRow row;
  for (size_t i = 0; i < width; ++i) row.AddModule(i >= 5 && i + 4 < width && i % 2 == 1);
  return row;
}

// Returns the separator between two rows. Where both rows have the same colour, it has the opposite
// one. Elsewhere dark and light modules alternate.
ModuleRow stackedseparator(const ModuleRow& top, const ModuleRow& bottom) {
  ModuleRow row;
  bool dark = true;
  for (size_t i = 0; i < top.Size(); ++i) {
    if (i >= 2) dark = top.IsDark(i) == bottom.IsDark(i) ? !top.IsDark(i) : !dark;
    row.AddModule(dark && i >= 4 && i + 4 < top.Size());
  }
  return row;
}

Picture LayOutStacked(const OmnidirectionalHalves& halves, bool omnidirectional,
                      const Composite& composite, const Dimensions& size) {
  const int module = size.Module;
  ModuleRow top = halves.Left;
  top.Add(1);
  top.Add(1);
  ModuleRow bottom(true);
  bottom.Add(1);
  bottom.Add(1);
  bottom.Append(halves.Right);

  Picture picture = Start(composite.Rows.empty() ? 50 : 57, composite, size);
  if (!composite.Rows.empty()) picture.Add(top.cnvSeparator(), module);
  if (!omnidirectional) {
    picture.Add(top, 5 * int64_t{module});
    picture.Add(stackedseparator(top, bottom), module);
    picture.Add(bottom, 7 * int64_t{module});
    return picture;
  }
  const int rowHeight = size.Height / module * module;
  picture.Add(top, rowHeight);
  picture.Add(top.cnvSeparator(), module);
  picture.Add(MiddleRow(top.Size()), module);
  picture.Add(bottom.cnvSeparator(), module);
  picture.Add(bottom, rowHeight);
  picture.Height += 2 * (size.Height - rowHeight);
  return picture;
}

}  // namespace

Picture LayOut(const OmnidirectionalHalves& halves, Stacking stacking, const Composite& composite,
               const Dimensions& size) {
  if (stacking != Stacking::None)
    return LayOutStacked(halves, stacking == Stacking::Omnidirectional, composite, size);
  ModuleRow row = halves.Left;
  row.Append(halves.Right);
  if (composite.Rows.empty()) {
    Picture picture = Start(96, composite, size);
    picture.Add(row, size.Height);
    return picture;
  }
  Picture picture = Start(101, composite, size);
  picture.Add(row.cnvSeparator(), size.Module, 5);
  picture.Add(row, size.Height, 5);
  return picture;
}

Picture LayOutLimited(const ModuleRow& row, const Composite& composite, const Dimensions& size) {
  const int left = composite.IsB ? 10 : 0;
  Picture picture = Start(composite.Rows.empty() ? 74 : 84, composite, size);
  if (!composite.Rows.empty()) picture.Add(row.limseparator(), size.Module, left);
  picture.Add(row, size.Height, left);
  return picture;
}

// Every second row must begin with a bar, so a row that begins with a space is reversed.
Picture LayOutExpanded(std::vector<ModuleRow> rows, const Composite& composite,
                       const Dimensions& size) {
  const size_t width = rows[0].Size();
  const int rowHeight = size.Height / size.Module * size.Module;
  const ModuleRow middle = rows.size() > 1 ? MiddleRow(width) : ModuleRow();
  Picture picture = Start(static_cast<int>(width), composite, size, 1);
  picture.Rows.reserve(picture.Rows.size() + 4 * rows.size() - 3);
  for (size_t i = 0; i < rows.size(); ++i) {
    ModuleRow& row = rows[i];
    ModuleRow separator = row.cnvSeparator();
    int left = 0;
    if (i % 2 == 1 && !row.IsDark(0)) {
      // The last row may have a space at both ends. Then it is moved by a module instead.
      if (row.IsDark(row.Size() - 1)) {
        row.Reverse();
        separator.Reverse();
      } else {
        left = 1;
      }
    }
    if (i > 0) picture.Add(middle, size.Module);
    if (i > 0 || !composite.Rows.empty()) picture.Add(separator, size.Module, left);
    picture.Add(row, rowHeight, left);
    if (i + 1 < rows.size()) picture.Add(separator, size.Module, left);
    picture.Height += size.Height - rowHeight;
  }
  return picture;
}

}  // namespace barq::databar
