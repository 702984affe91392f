#include "packages/framework/controls/color_selector.h"

#include <QColorDialog>
#include <QGridLayout>
#include <QMenu>
#include <QPainter>
#include <QWidgetAction>

#include "packages/framework/controls/swatch.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr QSize kSwatch(32, 14);
constexpr QSize kPaletteSwatch(16, 16);
constexpr int kColumns = 8;
constexpr QRgb kPalette[] = {
    0x000000, 0x993300, 0x333300, 0x003300, 0x003366, 0x000080, 0x333399, 0x333333,  //
    0x800000, 0xFF6600, 0x808000, 0x008000, 0x008080, 0x0000FF, 0x666699, 0x808080,  //
    0xFF0000, 0xFF9900, 0x99CC00, 0x339966, 0x33CCCC, 0x3366FF, 0x800080, 0x999999,  //
    0xFF00FF, 0xFFCC00, 0xFFFF00, 0x00FF00, 0x00FFFF, 0x00CCFF, 0x993366, 0xC0C0C0,  //
    0xFF99CC, 0xFFCC99, 0xFFFF99, 0xCCFFCC, 0xCCFFFF, 0x99CCFF, 0xCC99FF, 0xFFFFFF};

QIcon ColorSwatch(TColor color, QSize size) {
  return Swatch(size, [color](QPainter& painter, const QRectF& r) {
    if (color != clNone) return painter.fillRect(r, ToQColor(color));
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::red);
    painter.drawLine(r.bottomLeft(), r.topRight());
  });
}

QString CustomColorName(int index) {
  return u"Color"_s + QChar(u'A' + index) + u'=';
}

void LoadCustomColors(const QStringList& lines) {
  for (int i = 0; i < QColorDialog::customCount(); ++i) {
    const QString name = CustomColorName(i);
    const QString line = lines.filter(name, Qt::CaseInsensitive).value(0);
    bool isNumber = false;
    const uint32_t value = line.mid(name.size()).toUInt(&isNumber, 16);
    QColorDialog::setCustomColor(i, ToQColor(isNumber ? TColor(value & 0xFFFFFF) : clWhite));
  }
}

QStringList CustomColors() {
  QStringList lines;
  for (int i = 0; i < QColorDialog::customCount(); ++i) {
    const auto value = static_cast<uint32_t>(FromQColor(QColorDialog::customColor(i)));
    lines += CustomColorName(i) + QString::asprintf("%06X", value);
  }
  return lines;
}

}  // namespace

TzelColorSelector::TzelColorSelector(QWidget* parent) : QToolButton(parent) {
  setPopupMode(MenuButtonPopup);
  setIconSize(kSwatch);
  setMenu(new QMenu(this));
  // The menu is only filled when it is first opened. A dialog has many selectors, but users open
  // few of them.
  connect(menu(), &QMenu::aboutToShow, this, &TzelColorSelector::FillMenu,
          Qt::SingleShotConnection);
  connect(this, &QToolButton::clicked, this, &QToolButton::showMenu);
  SetSelectedColor(clNone);
}

void TzelColorSelector::SetSelectedColor(TColor value) {
  FColor = value;
  setIcon(ColorSwatch(value, kSwatch));
}

bool TzelColorSelector::IsDroppedDown() const {
  return menu()->isVisible();
}

void TzelColorSelector::FillMenu() {
  QAction* const none = menu()->addAction(ColorSwatch(clNone, kPaletteSwatch), QString());
  SetText(*none, N_("Automatic"));
  connect(none, &QAction::triggered, this, [this] { Select(clNone); });

  auto* const palette = new QWidgetAction(menu());
  palette->setDefaultWidget(MakePalette());
  menu()->addAction(palette);

  QAction* const more = menu()->addAction(QString());
  SetText(*more, N_("More Colors..."));
  connect(more, &QAction::triggered, this, &TzelColorSelector::AskForColor);
}

QWidget* TzelColorSelector::MakePalette() {
  auto* const palette = new QWidget;
  auto* const grid = new QGridLayout(palette);
  grid->setSpacing(0);
  grid->setContentsMargins(4, 2, 4, 2);
  for (int i = 0; i < std::ssize(kPalette); ++i) {
    const QColor color(kPalette[i]);
    auto* const button = new QToolButton;
    button->setAutoRaise(true);
    button->setIcon(ColorSwatch(FromQColor(color), kPaletteSwatch));
    button->setToolTip(color.name().toUpper());
    connect(button, &QToolButton::clicked, this, [this, color] {
      menu()->close();
      Select(FromQColor(color));
    });
    grid->addWidget(button, i / kColumns, i % kColumns);
  }
  return palette;
}

void TzelColorSelector::Select(TColor color) {
  SetSelectedColor(color);
  emit ColorSelected(color);
}

void TzelColorSelector::AskForColor() {
  if (FCustomColors) LoadCustomColors(*FCustomColors);
  const QStringList before = CustomColors();
  const QColor color = QColorDialog::getColor(ToQColor(ColorToRGB(FColor)), window(), {},
                                              QColorDialog::DontUseNativeDialog);
  if (FCustomColors && CustomColors() != before) *FCustomColors = CustomColors();
  if (color.isValid()) Select(FromQColor(color));
}

}  // namespace orv
