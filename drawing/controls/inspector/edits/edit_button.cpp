#include "drawing/controls/inspector/edits/edit_button.h"

#include <QPointer>

#include "base/scope_guard.h"
#include "drawing/painting/svg_glyph.h"

namespace orv {
namespace {

// The names of the icons, indexed by TGlyphStyle.
constexpr const char* kGlyphs[] = {nullptr, nullptr,    "check", "date",   "directory",
                                   nullptr, "ellipsis", "file",  "help",   "home",
                                   "mail",  "open",     "save",  "search", "time"};

}  // namespace

TEditButton::TEditButton(std::function<void()> click) {
  setFocusPolicy(Qt::NoFocus);
  connect(this, &QToolButton::clicked, this, [this, click = std::move(click)] {
    // While the dialog is open, the editor may be closed and this button deleted.
    const base::ScopeGuard done([self = QPointer(this)] {
      if (self) self->FDroppedDown = false;
    });
    FDroppedDown = true;
    click();
  });
}

void TEditButton::SetGlyphStyle(TGlyphStyle value) {
  FGlyphStyle = value;
  setArrowType(value == TGlyphStyle::gsDropDown ? Qt::DownArrow : Qt::NoArrow);
  if (value == TGlyphStyle::gsCustom) return;
  const char* const name = kGlyphs[static_cast<size_t>(value)];
  const QString folder = QStringLiteral(":/controls/inspector/edits/glyphs/%1glyph.svg");
  setIcon(name ? QIcon(SvgGlyph(folder.arg(QLatin1String(name)), devicePixelRatioF())) : QIcon());
}

}  // namespace orv
