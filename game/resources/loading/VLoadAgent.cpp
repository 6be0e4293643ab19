#include "game/resources/loading/VLoadAgent.h"

void VLoadResourceAgent::OnResourceObjectReady() {
    if (m_Task->m_Fetch()) return Succeed();
    const std::string& name = m_Task->m_AssetName;
    if (m_Task->m_AssetBundleInfo)
        OnError(VLoadResourceStatus::ChildAssetError,
                Format("Can not load asset '{0}' from asset bundle which is not exist.", name));
    else
        OnError(VLoadResourceStatus::NotExist,
                Format("Can not load asset '{0}' from Resource which is not exist.", name));
}
