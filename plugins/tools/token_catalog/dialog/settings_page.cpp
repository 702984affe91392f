#include "plugins/tools/token_catalog/dialog/settings_page.h"

#include <QFormLayout>
#include <QLabel>

#include "packages/framework/binder/toggles.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"

namespace orv::keywords {
namespace {

using namespace Qt::StringLiterals;

constexpr char kExportLink[] = "ExportKWConfiguration";
constexpr char kImportLink[] = "ImportKWConfiguration";
constexpr auto kAllLanguages =
    TzelKeyWordLanguages::FromBits((1 << TzelKeyWordLongLanguages.size()) - 1);

QString LinksText() {
  const auto link = [](const char* target, const QString& caption) {
    return uR"(<p style="margin: 6px 0 0 40px"><a href="%1">%2</a></p>)"_s.arg(target, caption);
  };
  return Tr("If you need to share the keywords configuration with another user or workstation, "
            "use the following links to import or export the configuration:") +
         link(kExportLink, Tr("Export configuration")) +
         link(kImportLink, Tr("Import configuration"));
}

// Returns the tool tip of a link, or an empty text if the mouse is not over a link.
QString HintOf(const QString& link) {
  if (link == kExportLink) return Tr("Exports the keywords configuration to file");
  return link == kImportLink ? Tr("Imports the keywords configuration from file") : QString();
}

}  // namespace

TSettingsPage::TSettingsPage() : FLinks(new QLabel) {
  MakeLinks();
  auto* const column = new QVBoxLayout(this);
  AddFields(AddFormGroup(*column, N_("Keywords global settings")));
  // After the installation, neither is set, so keywords are not formatted.
  QLabel* const hint =
      NewLabel(N_("These settings are for texts that use the global settings. Without a style, a "
                  "case or a color, their keywords look like all other words."));
  hint->setWordWrap(true);
  column->addWidget(hint);
  column->addSpacing(12);
  column->addWidget(FLinks);
  column->addStretch();
}

void TSettingsPage::AddFields(QFormLayout& form) {
  using enum TzelTextCase;
  using TLook = TzelTextFormatting;
  const auto styles = controls::Toggles(
      {{1, "format-text-bold", N_("Keywords in bold"), N_("Set keywords style to bold.")},
       {2, "format-text-italic", N_("Keywords in italic"), N_("Set keywords style to italic.")},
       {4, "format-text-underline", N_("Keywords underlined"),
        N_("Set keywords style to underline.")}});
  const auto cases =
      controls::OneToggle({{int(TzeltcToLower), "format-text-lowercase",
                            N_("Keywords to lower case"), N_("Set keywords to lower case.")},
                           {int(TzeltcToUpper), "format-text-uppercase",
                            N_("Keywords to upper case"), N_("Set keywords to upper case.")}},
                          int(TzeltcNone));
  FFormatting.Add(
      form, {{N_("Style"),
              styles,
              {[](const TLook& look) { return TZWDeUtils::FontStyleToInteger(look.Style); },
               [](TLook& look, int bits) { look.Style = TZWDeUtils::IntegerToFontStyle(bits); }}},
             {N_("Case conversion"), cases, &TLook::TextCase},
             {N_("Color"),
              controls::Color(),
              &TLook::Color,
              {.Hint = N_("Change the keyword color."),
               .Field = &FColor,
               // The field shows black if there is no colour, so selecting black must count as a
               // change, too.
               .OnEdit = [this] { FColor->Touch(); },
               .HintTitle = N_("Keyword color")}}});
  FLanguages.emplace(
      form, N_("Languages"), "",
      controls::CheckList({TzelKeyWordLongLanguages.begin(), TzelKeyWordLongLanguages.end()}),
      [this] { emit LanguagesEdited(); });
}

void TSettingsPage::MakeLinks() {
  FLinks->setObjectName("links");
  FLinks->setTextFormat(Qt::RichText);
  FLinks->setWordWrap(true);
  FLinks->setTextInteractionFlags(Qt::LinksAccessibleByMouse | Qt::LinksAccessibleByKeyboard);
  KeepTranslated(*FLinks, "text", [this] { FLinks->setText(LinksText()); });
  connect(FLinks, &QLabel::linkHovered, this,
          [this](const QString& link) { FLinks->setToolTip(HintOf(link)); });
  connect(FLinks, &QLabel::linkActivated, this, [this](const QString& link) {
    emit link == kExportLink ? ExportClicked() : ImportClicked();
  });
}

void TSettingsPage::Load(TGlobalSettings settings) {
  if (settings.Formatting.Color == clNone) settings.Formatting.Color = clBlack;
  if (settings.Languages.IsEmpty()) settings.Languages = kAllLanguages;
  FFormatting.Load(settings.Formatting);
  FLanguages->Load(static_cast<qlonglong>(settings.Languages.Bits()));
}

void TSettingsPage::Store(TGlobalSettings& settings) const {
  FFormatting.Store(settings.Formatting);
  settings.Languages = TickedLanguages();
}

TzelKeyWordLanguages TSettingsPage::TickedLanguages() const {
  return TzelKeyWordLanguages::FromBits(FLanguages->Value<uint64_t>());
}

}  // namespace orv::keywords
