#include "plugins/designer/character_map/character_map.h"

#include <QAction>
#include <QCheckBox>
#include <QDialogButtonBox>
#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPointer>
#include <QPushButton>
#include <QShortcut>
#include <QToolButton>

#include "drawing/fonts/font_face.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/controls/font_combo_box.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/character_map/character_grid.h"
#include "plugins/designer/character_map/character_info.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr int kShownRows = 25;
constexpr int kCharSize = 14;  // in points
constexpr QStringView kUseUnicodeKey = u"UseUnicodeState";

constexpr struct {
  const char* Name;
  const char* Caption;
  const char* HintTitle;
  const char* Hint;
  int Filter;
} kFilterButtons[] = {
    {"actCharLow", N_("Low"), N_("Standard ASCII characters"),
     N_("Display the standard ASCII characters (from 0 to 128)"), kBasicLatinFilter},
    {"actCharHigh", N_("High"), N_("Extended ASCII characters"),
     N_("Display the extended ASCII characters (from 128 to 255)"), kLatin1SupplementFilter},
    {"actCharAll", N_("All"), N_("All other characters"),
     N_("Display all characters outside the ASCII table (256 and up)"), kAllCharsFilter},
    {"actCharBarcodes", N_("Barcodes"), N_("Barcode special codes"),
     N_("Display special codes for barcodes"), kBarcodeCodesFilter}};

QPointer<TfrmCharMap> frmCharMap;

}  // namespace

TfrmCharMap::TfrmCharMap(QWidget* parent)
    : TfrmBaseDialog("frmCharMap", N_("Character map"), parent),
      FGrid(new TCharGrid),
      FFontName(new TzelFontComboBox),
      FFilter(new QComboBox),
      FChars(new QLineEdit),
      FCharInfo(new QLabel),
      FUseUnicode(new QCheckBox) {
  Content().addLayout(NewTopPanel());
  Content().addWidget(FGrid, 1);
  Content().addLayout(NewBottomPanel());
  FGrid->setContextMenuPolicy(Qt::ActionsContextMenu);
  FGrid->addActions(FFilterActions);
  connect(FGrid, &TCharGrid::CharacterChanged, this, &TfrmCharMap::DisplayInfo);
  connect(FGrid, &TCharGrid::doubleClicked, this, &TfrmCharMap::InsertChar);
  new QShortcut(Qt::Key_Space, FGrid, this, &TfrmCharMap::InsertChar, Qt::WidgetShortcut);
  KeepTranslated(*this, "filters", [this] {
    FillFilters();
    DisplayInfo();
  });
  FUseUnicode->setChecked(GetjvFormStorage().ReadBool(kUseUnicodeKey.toString(), true));
  SetFontName(u"Swiss 721"_s);
  SetFilter(kBasicLatinFilter);
  resize(679, 526);
}

QLayout* TfrmCharMap::NewTopPanel() {
  auto* const row = new QHBoxLayout;
  row->addWidget(NewLabel(N_("Category:"), FFilter));
  for (const auto& entry : kFilterButtons) {
    QAction* const action =
        MakeAction(*this, {.Name = entry.Name,
                           .Caption = entry.Caption,
                           .Execute = [this, &entry] { SetFilter(entry.Filter); },
                           .IsCheckable = true});
    SetHint(*action, entry.HintTitle, entry.Hint);
    action->setData(entry.Filter);
    FFilterActions += action;
    auto* const button = new QToolButton;
    button->setDefaultAction(action);
    row->addWidget(button);
  }
  SetHint(*FFontName, N_("Font"), "");
  SetHint(*FFilter, N_("Character category"), "");
  for (QComboBox* const list : {static_cast<QComboBox*>(FFontName), FFilter}) {
    list->setMaxVisibleItems(kShownRows);
    list->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
    list->setMinimumContentsLength(16);
    row->addWidget(list, 1);
  }
  connect(FFontName, &QComboBox::textActivated, this, &TfrmCharMap::SetFontName);
  connect(FFilter, &QComboBox::activated, this,
          [this] { SetFilter(FFilter->currentData().toInt()); });
  return row;
}

QLayout* TfrmCharMap::NewBottomPanel() {
  auto* const insert = new QPushButton;
  insert->setObjectName("btnInsertChar");
  insert->setAutoDefault(false);
  SetText(*insert, N_("Insert char"));
  SetHint(*insert, N_("Insert the selected char to the string"), "");
  connect(insert, &QPushButton::clicked, this, &TfrmCharMap::InsertChar);
  auto* const clear = new QToolButton;
  clear->setIcon(Icon("edit-clear"));
  SetHint(*clear, N_("Clear selected chars"), N_("Deletes all selected chars"));
  connect(clear, &QToolButton::clicked, FChars, &QLineEdit::clear);
  SetText(*FUseUnicode, N_("Use unicode syntax"));
  FChars->setObjectName("edtChars");
  FCharInfo->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);

  auto* const grid = new QGridLayout;
  grid->addWidget(NewLabel(N_("Selected chars:"), FChars), 0, 0);
  grid->addWidget(FChars, 0, 1);
  grid->addWidget(clear, 0, 2);
  grid->addWidget(insert, 0, 3);
  grid->addWidget(FCharInfo, 1, 0, 1, 3);
  grid->addWidget(FUseUnicode, 1, 3, Qt::AlignTop);
  return grid;
}

void TfrmCharMap::FillFilters() {
  std::vector<std::pair<QString, int>> entries;
  for (const TCharFilter& filter : CharFilters())
    entries.emplace_back(Tr(filter.Name.c_str()), filter.Value);
  std::ranges::sort(entries,
                    [](auto& a, auto& b) { return a.first.localeAwareCompare(b.first) < 0; });
  FFilter->clear();
  for (const auto& [name, value] : entries) FFilter->addItem(name, value);
  FFilter->setCurrentIndex(FFilter->findData(FGrid->Filter().Value));
}

void TfrmCharMap::SetFontName(const QString& name) {
  if (name.isEmpty()) return;
  const int listed = FFontName->findText(name, Qt::MatchFixedString);
  FFontName->SetFontName(listed < 0 ? name : FFontName->itemText(listed));
  QFont font(FontOf(FFontName->FontName()).families());
  FChars->setFont(font);
  font.setPointSize(kCharSize);
  FGrid->SetCharFont(font);
}

void TfrmCharMap::SetFilter(int filter) {
  if (const TCharFilter* const range = FindCharFilter(filter)) FGrid->SetFilter(*range);
  const int shown = FGrid->Filter().Value;
  FFilter->setCurrentIndex(FFilter->findData(shown));
  for (QAction* const action : FFilterActions) action->setChecked(action->data() == shown);
}

void TfrmCharMap::DisplayInfo() {
  FCharInfo->setText(CharacterInfo(FGrid->Character()).join(u'\n'));
  FCharInfo->setToolTip(FCharInfo->text());
}

void TfrmCharMap::InsertChar() {
  const char16_t c = FGrid->Character();
  FChars->setText(FChars->text() + (FUseUnicode->isChecked() ? EscapeOf(c) : QString(QChar(c))));
}

void TfrmCharMap::showEvent(QShowEvent* event) {
  TfrmBaseDialog::showEvent(event);
  AssignMnemonics(*this);
}

void TfrmCharMap::hideEvent(QHideEvent* event) {
  GetjvFormStorage().WriteBool(kUseUnicodeKey.toString(), FUseUnicode->isChecked());
  TfrmBaseDialog::hideEvent(event);
}

void TfrmCharMap::Adopt(QWidget* owner, bool modal) {
  hide();
  const Qt::WindowFlags flags = modal ? Qt::Dialog : Qt::Dialog | Qt::WindowStaysOnTopHint;
  setParent(owner ? owner->window() : nullptr, flags);
  // A map that stays open has no edit field to which OK could pass the characters.
  Buttons().setStandardButtons(modal ? QDialogButtonBox::Ok | QDialogButtonBox::Cancel
                                     : QDialogButtonBox::Close);
  if (std::exchange(FWereCharsTaken, false)) FChars->clear();
  FGrid->setFocus();
}

TfrmCharMap& TfrmCharMap::CreateCharMap(QWidget* owner) {
  if (!frmCharMap) frmCharMap = new TfrmCharMap(owner);
  return *frmCharMap;
}

TModalResult TfrmCharMap::ShowCharMap(QWidget* owner, const QString& fontName, int filter,
                                      bool modal) {
  TfrmCharMap& map = CreateCharMap(owner);
  // The edit field of the map itself has the same command, which must not open the map again.
  if (map.isVisible() && (map.isModal() || (owner && owner->window() == &map)))
    return TModalResult::mrClose;
  map.SetFontName(fontName);
  map.SetFilter(filter);
  map.Adopt(owner, modal);
  if (!modal) {
    map.show();
    return TModalResult::mrOk;
  }
  const TModalResult result = map.ShowModal();
  if (frmCharMap) frmCharMap->FWereCharsTaken = result == TModalResult::mrOk;
  return result;
}

QString TfrmCharMap::GetSelectedChars() {
  return frmCharMap ? frmCharMap->FChars->text() : QString();
}

bool TfrmCharMap::CharMapVisible() {
  return frmCharMap && frmCharMap->isVisible();
}

void TfrmCharMap::SetCharMapVisible(QWidget* owner, bool value) {
  if (value == CharMapVisible()) return;
  TfrmCharMap& map = CreateCharMap(owner);
  if (value) map.Adopt(owner, false);
  map.setVisible(value);
}

}  // namespace orv
