#include "plugins/tools/token_catalog/dialog/greyed_cell.h"

#include <QGuiApplication>
#include <QPalette>

namespace orv::keywords {

QVariant GreyedCellData(int role) {
  constexpr QRgb kSilver = 0xC0C0C0;
  constexpr QRgb kGreyText = 0x606060;
  if (role != Qt::BackgroundRole && role != Qt::ForegroundRole) return {};
  const QPalette palette = QGuiApplication::palette();
  // In a dark style, silver cells would be brighter than all others.
  if (palette.color(QPalette::Base).lightness() < 128)
    return role == Qt::BackgroundRole ? palette.window() : palette.placeholderText();
  return QBrush(QColor(role == Qt::BackgroundRole ? kSilver : kGreyText));
}

}  // namespace orv::keywords
