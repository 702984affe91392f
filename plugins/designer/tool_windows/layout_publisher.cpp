#include "plugins/designer/tool_windows/layout_publisher.h"

#include "model/document/settings/layout_properties.h"

namespace orv {
namespace {

using T = TzelLayoutProperties;

constexpr const char* kUnits[] = {"zelmuMM", "zelmuINCH"};
constexpr const char* kOrientations[] = {"zelLayPortrait", "zelLayLandscape"};
constexpr const char* kMediaTypes[] = {"zelmtGap", "zelmtContinuous"};
constexpr const char* kEncodings[] = {"zelencdDefault", "zelencdUnicode", "zelencdUTF8",
                                      "zelencdANSI", "zelencdASCII"};
constexpr const char* kCountries[] = {
    "zellyCountryDefault", "zellyCountryBE", "zellyCountryBF", "zellyCountryBG", "zellyCountryCZ",
    "zellyCountryDK",      "zellyCountryFR", "zellyCountryGK", "zellyCountryGR", "zellyCountryHR",
    "zellyCountryHU",      "zellyCountryIR", "zellyCountryIT", "zellyCountryLA", "zellyCountryLT",
    "zellyCountryMK",      "zellyCountryMX", "zellyCountryNL", "zellyCountryNO", "zellyCountryPL",
    "zellyCountryPT",      "zellyCountryRU", "zellyCountrySA", "zellyCountrySE", "zellyCountrySF",
    "zellyCountrySG",      "zellyCountrySP", "zellyCountrySR", "zellyCountrySU", "zellyCountryTH",
    "zellyCountryTR",      "zellyCountryUK", "zellyCountryUS", "zellyCountryZH"};

T& LayoutOf(const TPublisher& object) {
  return static_cast<const TLayoutPart&>(object).Layout();
}

// Returns the part of the layout that has this member.
template <auto Member>
auto& Having(T& layout) {
  using Owner = typename published::Accessor<decltype(Member)>::Owner;
  if constexpr (std::is_same_v<Owner, TzelMargins>)
    return layout.Margins();
  else if constexpr (std::is_same_v<Owner, TzelLayoutGrid>)
    return layout.LayoutGrid();
  else if constexpr (std::is_same_v<Owner, TzelMedia>)
    return layout.Media();
  else
    return layout;
}

template <auto Getter, auto Setter = nullptr>
constexpr TPublishedProperty Line(const char* name, const char* typeName,
                                  std::span<const char* const> members = {}) {
  using Type = typename published::Accessor<decltype(Getter)>::Type;
  TPublishedProperty line{name, typeName, "", published::KindOf<Type>(), members};
  line.Get = [](const TPublisher& object) {
    return published::ToVariant<Type>((Having<Getter>(LayoutOf(object)).*Getter)());
  };
  if constexpr (!std::is_null_pointer_v<decltype(Setter)>) {
    line.Set = [](TPublisher& object, const QVariant& value) {
      (Having<Setter>(LayoutOf(object)).*Setter)(published::FromVariant<Type>(value));
      // Some values, such as the gap and the grid, do not report their changes themselves.
      LayoutOf(object).TriggerPropertyChanged();
    };
  }
  if constexpr (std::is_same_v<Type, int>) {
    line.Min = 0;
    line.Max = std::numeric_limits<int>::max();
  }
  return line;
}

constexpr TPublishedProperty kLayout[] = {
    Line<&T::Width, &T::SetWidth>("Width", "Double"),
    Line<&T::Height, &T::SetHeight>("Height", "Double"),
    Line<&T::PageWidth, &T::SetPageWidth>("PageWidth", "Double"),
    Line<&T::PageHeight, &T::SetPageHeight>("PageHeight", "Double"),
    Line<&T::Gap, &T::SetGap>("Gap", "Double"),
    Line<&T::OffsetX, &T::SetOffsetX>("OffsetX", "Double"),
    Line<&T::OffsetY, &T::SetOffsetY>("OffsetY", "Double"),
    Line<&T::RoundedCorners, &T::SetRoundedCorners>("RoundedCorners", "Double"),
    Line<&T::Description, &T::SetDescription>("Description", "string"),
    Line<&T::DisplayName, &T::SetDisplayName>("DisplayName", "string"),
    Line<&T::StandaloneName, &T::SetStandaloneName>("StandaloneName", "string"),
    Line<&T::DBStorageName, &T::SetDBStorageName>("DBStorageName", "string"),
    Line<&T::OpenMessage, &T::SetOpenMessage>("OpenMessage", "string"),
    Line<&T::BeforeJob, &T::SetBeforeJob>("BeforeJob", "string"),
    Line<&T::AfterJob, &T::SetAfterJob>("AfterJob", "string"),
    Line<&T::DefaultPicturePath, &T::SetDefaultPicturePath>("DefaultPicturePath", "string"),
    Line<&T::DefaultPictureExt, &T::SetDefaultPictureExt>("DefaultPictureExt", "string"),
    Line<&T::MessageTimeout, &T::SetMessageTimeout>("MessageTimeout", "Integer"),
    Line<&T::AutoFontDownload, &T::SetAutoFontDownload>("AutoFontDownload", "Boolean",
                                                        kBooleanNames),
    Line<&T::DontShowPromptDialog, &T::SetDontShowPromptDialog>("DontShowPromptDialog", "Boolean",
                                                                kBooleanNames),
    Line<&T::ForceTextAsStandalone, &T::SetForceTextAsStandalone>("ForceTextAsStandalone",
                                                                  "Boolean", kBooleanNames),
    Line<&T::ShowLaserParameters, &T::SetShowLaserParameters>("ShowLaserParameters", "Boolean",
                                                              kBooleanNames),
    Line<&T::ShowOpenMessage, &T::SetShowOpenMessage>("ShowOpenMessage", "Boolean", kBooleanNames),
    Line<&T::FileEncoding, &T::SetFileEncoding>("FileEncoding", "TzelFileEncoding", kEncodings),
    Line<&T::LayoutCountry, &T::SetLayoutCountry>("LayoutCountry", "TzelLayoutCountry", kCountries),
    Line<&T::LayoutOrientation, &T::SetLayoutOrientation>("LayoutOrientation",
                                                          "TzelLayoutOrientation", kOrientations),
    Line<&T::MeasuringUnit, &T::SetMeasuringUnit>("MeasuringUnit", "TzelMeasuringUnit", kUnits),
    Line<&T::MediaType, &T::SetMediaType>("MediaType", "TzelMediaType", kMediaTypes),
    Publish<&TLayoutPublisher::Margins>("Margins", "TzelMargins"),
    Publish<&TLayoutPublisher::LayoutGrid>("LayoutGrid", "TzelLayoutGrid"),
    Line<&TzelMedia::GetLabelName>("Media", "string")};
constexpr TPublishedProperty kMargins[] = {
    Line<&TzelMargins::Left, &TzelMargins::SetLeft>("Left", "Double"),
    Line<&TzelMargins::Top, &TzelMargins::SetTop>("Top", "Double")};
constexpr TPublishedProperty kGrid[] = {
    Line<&TzelLayoutGrid::Rows, &TzelLayoutGrid::SetRows>("Rows", "Integer"),
    Line<&TzelLayoutGrid::Columns, &TzelLayoutGrid::SetColumns>("Columns", "Integer"),
    Line<&TzelLayoutGrid::ColumnsGap, &TzelLayoutGrid::SetColumnsGap>("ColumnsGap", "Double")};

constexpr TPropertyTable kLayoutTable{"TzelLayoutProperties", kLayout};
constexpr TPropertyTable kMarginsTable{"TzelMargins", kMargins};
constexpr TPropertyTable kGridTable{"TzelLayoutGrid", kGrid};

}  // namespace

TLayoutPublisher::TLayoutPublisher(TzelLayoutProperties& layout)
    : TLayoutPart(layout, kLayoutTable),
      FMargins(layout, kMarginsTable),
      FLayoutGrid(layout, kGridTable) {}

}  // namespace orv
