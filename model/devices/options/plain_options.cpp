#include "model/devices/options/plain_options.h"

namespace orv {

const TzelDeviceOptionClass TzelOptionRibbonSaver::kClass =
    TzelDeviceOptionClass::Of<TzelOptionRibbonSaver>("TzelOptionRibbonSaver");
const TzelDeviceOptionClass TzelOptionRewinder::kClass =
    TzelDeviceOptionClass::Of<TzelOptionRewinder>("TzelOptionRewinder");
const TzelDeviceOptionClass TzelOptionPauseAdapter::kClass =
    TzelDeviceOptionClass::Of<TzelOptionPauseAdapter>("TzelOptionPauseAdapter");
const TzelDeviceOptionClass TzelOptionMiscellanous::kClass =
    TzelDeviceOptionClass::Of<TzelOptionMiscellanous>("TzelOptionMiscellanous");
const TzelDeviceOptionClass TzelOptionDispensingModule::kClass =
    TzelDeviceOptionClass::Of<TzelOptionDispensingModule>("TzelOptionDispensingModule");
const TzelDeviceOptionClass TzelOptionKelmM::kClass =
    TzelDeviceOptionClass::Of<TzelOptionKelmM>("TzelOptionKelmM");
const TzelDeviceOptionClass TzelOptionKelmBasic::kClass =
    TzelDeviceOptionClass::Of<TzelOptionKelmBasic>("TzelOptionKelmBasic");
const TzelDeviceOptionClass TzelOptionKelm1::kClass =
    TzelDeviceOptionClass::Of<TzelOptionKelm1>("TzelOptionKelm1");
const TzelDeviceOptionClass TzelOptionKelm2::kClass =
    TzelDeviceOptionClass::Of<TzelOptionKelm2>("TzelOptionKelm2");
const TzelDeviceOptionClass TzelOptionKelm_PlusM::kClass =
    TzelDeviceOptionClass::Of<TzelOptionKelm_PlusM>("TzelOptionKelm_PlusM");

}  // namespace orv
