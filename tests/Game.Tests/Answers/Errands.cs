namespace Saltmere.Game.Tests.Answers;

/// <summary>
/// What Anna says, with all that has to come first: each in a line, one for each route or more. Instead of saying something she can
/// "wait", or units "sink" in her fight; who attacks there has the last numbers, but in campaigns and the arena the first.
/// </summary>
internal static class Errands
{
    public const string All = """
        union.corpsHandler.getInfo {"corps_uid":223}
        union.corpsHandler.getInfo {"corps_uid":1001} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.getFleetInfo {"corps_uid":1002}
        union.corpsHandler.getAll {}
        union.corpsHandler.isChief {}
        union.corpsHandler.create {"fleet_index":1,"call_type":2}
        union.corpsHandler.beginCall {"call_type":2} after union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.dismiss {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.removeFleet {"remove_fleet_list":[{"uid":1001,"fleet_index":1}]} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.removeFleet {"remove_fleet_list":[{"uid":741,"fleet_index":1}]} after wait {"seconds":200} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.attack {"attack_pos":5} after wait {"seconds":3600} after union.corpsHandler.move {"end_pos":2} after union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.move {"end_pos":4} after union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.strongholdHandler.corpsMove {"stronghold_target":4} after union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.strongholdHandler.cancelAttack {} after union.corpsHandler.attack {"attack_pos":5} after wait {"seconds":3600} after union.corpsHandler.move {"end_pos":2} after union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.strongholdHandler.getAttackCorps {}
        union.unionHandler.getAttackInfo {}
        union.unionHandler.getAttackNum {}
        union.corpsHandler.speedUpAttack {} after union.corpsHandler.move {"end_pos":4} after union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.setFormation {"formation":2} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.refreshAttack {}
        union.corpsHandler.refreshCall {}
        union.corpsHandler.refreshMove {}
        union.fleetHandler.getInfo {}
        union.fleetHandler.set {"fleet_index":2,"fleet_ship_list":[1050,1112]}
        union.fleetHandler.repair {"fleet_index":1} after wait {"seconds":301} after union.corpsHandler.attack {"attack_pos":5} after wait {"seconds":3600} after union.corpsHandler.move {"end_pos":2} after union.corpsHandler.cancelCall {} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.fleetHandler.move {"end_pos":2,"fleet_index":1}
        union.fleetHandler.support {"end_pos":2,"fleet_index":1}
        union.fleetHandler.moveDef {"end_pos":2,"fleet_index":1}
        union.fleetHandler.backCapital {"fleet_index":1} after wait {"seconds":3600} after union.fleetHandler.move {"end_pos":2,"fleet_index":1}
        union.fleetHandler.setDef {"fleet_index":1} after union.fleetHandler.quitDef {"fleet_index":1}
        union.fleetHandler.quitDef {"fleet_index":1}
        union.fleetHandler.beginCall {"fleet_index":2,"corps_id":2500004} after union.fleetHandler.set {"fleet_index":2,"fleet_ship_list":[1050,1112]} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.strongholdHandler.supportCorps {"fleet_index":2,"corps_id":2500004} after union.fleetHandler.set {"fleet_index":2,"fleet_ship_list":[1050,1112]} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.fleetHandler.getStrongholdPos {"user_id":1001}
        union.fleetHandler.quitCorps {"fleet_index":1} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.quitCorps {"fleet_index":1} after union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.fleetHandler.refreshMove {}
        union.fleetHandler.refreshCall {}
        union.fleetHandler.refreshSupport {}
        union.fleetHandler.refreshMoveDef {}
        union.strongholdHandler.build {"stronghold_id":8,"build_type":10010}
        union.strongholdHandler.changeBuild {"stronghold_id":8,"new_build_type":10009} after union.strongholdHandler.build {"stronghold_id":8,"build_type":10010}
        union.strongholdHandler.buildUpgrade {"stronghold_id":8} after union.strongholdHandler.build {"stronghold_id":8,"build_type":10010}
        union.strongholdHandler.buildAccelerate {"stronghold_id":8} after union.strongholdHandler.build {"stronghold_id":8,"build_type":10010}
        union.strongholdHandler.buildRefresh {}
        union.strongholdHandler.getInfo {"stronghold_list":[]}
        union.unionHandler.getOccupiedPos {}
        union.strongholdHandler.setFormation {"stronghold_id":1,"formation_type":1}
        union.reportHandler.getInfo {}
        union.reportHandler.removeReport {"report_id":2}
        union.reportHandler.read {"report_id":1}
        union.reportHandler.replay {"report_id":1}
        union.getShipHandler.getInfo {"fleet_index":1}
        union.portHandler.setFleet {"fleet_type":1}
        union.airportHandler.setFormation {"formation_type":1}
        union.gunPlatformHandler.setAtkType {"build_id":10008,"attack_type":1}
        user.unionHandler.getInfo {}
        union.unionHandler.getUnionList {"page":0}
        union.searchHandler.search {"name":"Nordlicht"}
        union.unionHandler.getUnionInfo {"union_id":2}
        union.unionHandler.getOwnUnionInfo {}
        union.unionHandler.getUnionRankList {}
        union.unionHandler.getMemberList {"union_id":25}
        union.unionHandler.getMemberDetailInfo {"cid":1002}
        union.unionHandler.getApplyList {}
        user.unionlogHandler.getDomainLogList {"current_index":0,"item_num":5}
        user.unionlogHandler.getMemberLogList {"current_index":0,"item_num":5}
        user.unionlogHandler.getLogListByMsgId {"log_type":2,"msgid":22,"log_num":5}
        union.setHandler.setPermission {"position":3,"permission_list":[1,2]}
        union.setHandler.setResPercent {"res_percent_list":[10,20,30,40]}
        union.setHandler.setPurview {"attack_limit":[2,3],"profit_percent":[10,20,30,40]}
        union.unionHandler.checkName {"union_name":"ANN"}
        union.unionHandler.checkCodeName {"code_name":"ANN"}
        union.setHandler.setBasicInfo {"des":"We sail at dawn","name":"Dawn","code_name":"DWN","badge":2,"language":2,"prize_limit":1,"is_check":1,"join_need_lv":0,"slogan":"Up early","notification":"Meet at the pier"}
        user.unionShopHandler.getInfo {}
        user.unionShopHandler.refresh {}
        user.unionShopHandler.buy {"buy_id":1130084}
        user.unionShopHandler.buyShip {"buy_id":1130084}
        user.unionShopHandler.buyEquip {"buy_id":1130084}
        user.unionShopHandler.buyCrew {"buy_id":1130084}
        union.donateHandler.res {"gold":1000,"oil":2000,"steel":3000,"aluminum":4000}
        union.unionHandler.getStrongholdRes {}
        union.buildHandler.getGold {}
        union.buildHandler.getOil {}
        union.buildHandler.getSteel {}
        union.buildHandler.getAluminum {}
        union.unionHandler.receiveStrongholdRes {}
        union.strongholdHandler.receiveRes {}
        user.unionChatHandler.sendMsg {"chat_msg":"Good morning"}
        union.buildHandler.getBuildListInfo {}
        union.buildHandler.upgrade {"build_id":10009}
        union.buildHandler.upgrade {"build_id":10002}
        union.buildHandler.upgradeAccelerateList {}
        union.buildHandler.accelerate {"build_id":10009,"res_type":1} after union.buildHandler.upgrade {"build_id":10009}
        union.technologyHandler.getInfo {}
        union.technologyHandler.research {"technology_id":10300} after wait {"seconds":3600}
        union.technologyHandler.research {"technology_id":20300} after wait {"seconds":3600}
        union.technologyHandler.researchAccelerateList {}
        union.technologyHandler.accelerate {"technology_id":10200,"res_type":5}
        union.technologyHandler.accelerate {"technology_id":10200,"res_type":2}
        union.unionHandler.create {"name":"Benson","code":"BEN","badge":1,"language":2,"is_check":1,"prize_limit":1} after wait {"seconds":86400} after union.unionHandler.dismiss {}
        union.applyHandler.apply {"union_id":4} after wait {"seconds":86400} after union.unionHandler.dismiss {}
        union.applyHandler.apply {"union_id":2} after wait {"seconds":86400} after union.unionHandler.dismiss {}
        union.applyHandler.accept {"apply_cid":560} after wait {"seconds":200000} after union.setHandler.setBasicInfo {"is_check":1}
        union.applyHandler.refuse {"apply_cid":560} after wait {"seconds":200000} after union.setHandler.setBasicInfo {"is_check":1}
        union.applyHandler.acceptAll {}
        union.applyHandler.acceptAll {} after wait {"seconds":200000} after union.setHandler.setBasicInfo {"is_check":1}
        union.applyHandler.refuseAll {}
        union.applyHandler.refuseAll {} after wait {"seconds":200000} after union.setHandler.setBasicInfo {"is_check":1}
        union.applyHandler.revoke {"union_id":4} after union.applyHandler.apply {"union_id":4} after wait {"seconds":86400} after union.unionHandler.dismiss {}
        union.applyHandler.getApplyUnionList {}
        union.unionHandler.kick {"kick_cid":175}
        union.unionHandler.quit {}
        union.unionHandler.dismiss {}
        union.buildHandler.getInfo {}
        union.buildHandler.build {"build_type":10005}
        union.buildHandler.build {"build_type":10001}
        union.skillHandler.getInfo {}
        union.skillHandler.research {"skill_id":20300} after wait {"seconds":3600}
        union.skillHandler.upgrade {"skill_id":20300} after wait {"seconds":3600}
        union.skillHandler.accelerate {"skill_id":10200,"res_type":2}
        union.buildHandler.refresh {}
        union.skillHandler.refresh {}
        union.accelerateLimitTimeHandler.clearBuild {}
        union.accelerateLimitTimeHandler.clearSkill {}
        union.setHandler.upProfessionalTitle {"cid":1002}
        union.setHandler.upProfessionalTitle {"cid":231}
        union.setHandler.downProfessionalTitle {"cid":1002} after union.setHandler.upProfessionalTitle {"cid":1002}
        union.setHandler.setPosition {"set_uid":1002,"position":2}
        union.unionHandler.transfer {"set_uid":231}
        union.retireHandler.retire {}
        bag.gunHandler.lock {"gun_id":2002,"lock_status":true}
        bag.gunHandler.lock {"gun_id":2002,"lock_status":false} after bag.gunHandler.lock {"gun_id":2002,"lock_status":true}
        bag.equipHandler.lock {"equip_id":2006,"lock_status":true}
        bag.equipHandler.lock {"equip_id":2006,"lock_status":false} after bag.equipHandler.lock {"equip_id":2006,"lock_status":true}
        bag.planeHandler.lock {"plane_id":2010,"lock_status":true}
        bag.planeHandler.lock {"plane_id":2010,"lock_status":false} after bag.planeHandler.lock {"plane_id":2010,"lock_status":true}
        bag.gunHandler.sell {"gun_id":2004}
        bag.equipHandler.sell {"equip_id":2008}
        bag.planeHandler.sell {"plane_id":2010}
        carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        carbon.rewardHandler.get {"reward_index":4,"carbon_group":1}
        carbon.toplistHandler.get {"carbon_id":1}
        sailor.recruitHandler.refreshTime {}
        sailor.recruitHandler.recruit {"box_id":4}
        sailor.recruitHandler.recruit {"box_id":1}
        sailor.resetBuffHandler.reset {"sailor_id":3012}
        sailor.sellHandler.sell {"sailor_id":3012}
        captain.sellHandler.sell {"captain_id":3008}
        captain.upgradeHandler.upgrade {"captain_id":22}
        captain.upgradeHandler.upgradeStar {"captain_id":22}
        captain.resetBuffHandler.reset {"captain_id":22}
        captain.likedBuffHandler.set {"captain_id":22,"buff_type":72}
        captain.likedBuffHandler.remove {"captain_id":22,"buff_type":72} after captain.likedBuffHandler.set {"captain_id":22,"buff_type":72}
        user.dailyTaskHandler.getReward {"daily_task_id":7} after sailor.recruitHandler.recruit {"box_id":1} after sailor.recruitHandler.recruit {"box_id":1}
        user.roleHandler.getInfo {}
        user.carbonHandler.getInfo {}
        user.mailHandler.getInfo {}
        user.shopHandler.getInfo {}
        user.fleetHandler.getInfo {}
        user.captainHandler.getInfo {}
        user.sailorHandler.getInfo {}
        skill.skillHandler.getInfo {}
        user.dailyTaskHandler.getInfo {}
        technology.technologyHandler.getinfo {}
        user.shipHandler.getInfo {}
        user.buildHandler.getInfo {}
        user.bagHandler.getInfo {}
        user.helldog.getInfo {}
        user.helldog.getReward {"reward_index":1} after user.helldog.finish {} after user.helldog.attack {"helldog_id":3} after user.helldog.finish {} after user.helldog.attack {"helldog_id":2} after user.helldog.finish {} after user.helldog.attack {"helldog_id":1} after wait {"seconds":36000}
        user.helldog.attack {"helldog_id":1} after wait {"seconds":36000}
        user.helldog.finish {} after user.helldog.attack {"helldog_id":1} after wait {"seconds":36000}
        user.helldog.exit {} after user.helldog.attack {"helldog_id":1} after wait {"seconds":36000}
        carbon.finishHandler.finishArrive {} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        battle.captainBuff.partCombinationIsTrigger {} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        battle.attackHandler.skillCallReinforcement {"skill_pos":1} after pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        carbon.finishHandler.finish {} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        carbon.finishHandler.exit {} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        ship.fleetHandler.set {"fleet_index":1,"fleet_ship_list":[{"position":1,"ship_id":1050},{"position":2,"ship_id":1112}]}
        ship.mixHandler.set {"main_ship_id":2014,"mix_ship_id_list":[23]}
        equip.mixHandler.set {"main_equip_id":2006,"mix_equip_id_list":[2007,2008]}
        gun.mixHandler.set {"main_gun_id":2002,"mix_gun_id_list":[2003,2004]}
        plane.mixHandler.set {"main_plane_id":2010,"mix_plane_id_list":[2011,2012]}
        bag.materialHandler.breakdown {"ship_id_list":[7]}
        user.mailHandler.getSystemList {}
        user.mailHandler.getRewardList {}
        user.mailHandler.getPrivateList {}
        user.mailHandler.getReportList {}
        user.mailHandler.getSystemContent {"mail_id":32}
        user.mailHandler.getRewardContent {"mail_id":33}
        user.mailHandler.getPrivateContent {"mail_id":3015} after user.mailHandler.send {"title":"Hello","content":"Are you there?","recipiend_uid":1001}
        user.mailHandler.getReportContent {"mail_id":3016} after pvp.finishHandler.finish {} after pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        user.mailHandler.send {"title":"Hello","content":"Are you there?","recipiend_uid":1002}
        mail.mailOnekey.read {"mail_type":1,"read_id_list":[32,1175]}
        mail.rewardHandler.receive {"mail_id":3006}
        mail.rewardHandler.receive {"mail_id":33}
        mail.mailOnekey.receive {}
        user.mailHandler.removeMail {"delete_id_list":[32,1175]}
        ship.setEquipHandler.setEquipMainGun {"ship_id":1112,"is_install":0,"gun_id":1113}
        ship.setEquipHandler.setEquipMainGun {"ship_id":1112,"is_install":1,"gun_list":[{"gun_id":1113,"position":1,"type":10091},{"gun_id":1114,"position":2,"type":10091},{"gun_id":1115,"position":3,"type":10091}]} after ship.setEquipHandler.resetEquipOneKey {"ship_id":1112}
        ship.setEquipHandler.setEquipSecondaryGun {"ship_id":1112,"is_install":0,"gun_id":1116}
        ship.setEquipHandler.setEquipSecondaryGun {"ship_id":1112,"is_install":1,"gun_list":[{"gun_id":1116,"position":1,"type":20251},{"gun_id":1117,"position":2,"type":20251}]} after ship.setEquipHandler.resetEquipOneKey {"ship_id":1112}
        ship.setEquipHandler.setEquipTorpedo {"ship_id":1112,"is_install":0,"gun_id":1118}
        ship.setEquipHandler.setEquipTorpedo {"ship_id":1112,"is_install":1,"gun_list":[{"gun_id":1118,"position":1,"type":40351},{"gun_id":1119,"position":2,"type":40351}]} after ship.setEquipHandler.resetEquipOneKey {"ship_id":1112}
        ship.setEquipHandler.setEquipPlane {"ship_id":1112,"is_install":0,"plane_id":1120}
        ship.setEquipHandler.setEquipPlane {"ship_id":1112,"is_install":1,"plane_list":[1120]} after ship.setEquipHandler.resetEquipOneKey {"ship_id":1112}
        ship.setEquipHandler.setEquipEquip {"ship_id":1112,"is_install":0,"equip_id":1121}
        ship.setEquipHandler.setEquipEquip {"ship_id":1112,"is_install":1,"equip_list":[1121]} after ship.setEquipHandler.resetEquipOneKey {"ship_id":1112}
        ship.setEquipHandler.setEquip {"ship_id":1155,"captain_id":3007,"sailor_list":[],"main_gun_list":[],"secondary_gun_list":[],"torpedo_list":[],"plane_id_list":[],"equip_id_list":[2006]}
        ship.setEquipHandler.setEquipOneKey {"ship_id":1155,"captain_id":3007,"sailor_list":[],"main_gun_list":[],"secondary_gun_list":[],"torpedo_list":[],"plane_id_list":[],"equip_id_list":[2006]}
        ship.setEquipHandler.resetEquipOneKey {"ship_id":1155}
        ship.setCaptainHandler.setCaptain {"ship_id":1155,"captain_id":3008}
        ship.setCaptainHandler.setCaptain {"ship_id":7,"captain_id":0}
        ship.setSailorHandler.setSailor {"ship_id":1155,"sailor_list":[3009,3013]}
        ship.setSailorHandler.removeSailor {"ship_id":7,"sailor_type":1}
        ship.skinHandler.set {"ship_id":1155,"skin_id":0}
        ship.skinHandler.refresh {"ship_id":1145}
        ship.lockHandler.setLock {"ship_id":1155,"lock_status":1}
        ship.lockHandler.setLock {"ship_id":1155,"lock_status":0} after ship.lockHandler.setLock {"ship_id":1155,"lock_status":1}
        ship.nameHandler.set {"ship_id":1155,"name":"Swallow"}
        ship.productHandler.product {"product_index":2,"product_type":1,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":1}
        ship.productHandler.product {"product_index":3,"product_type":2,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":0}
        ship.productHandler.beginProduct {"ship_schedule_id":3015} after ship.productHandler.product {"product_index":1,"product_type":1,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":0}
        ship.productHandler.removeProduct {"ship_schedule_id":3015} after ship.productHandler.product {"product_index":1,"product_type":1,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":0}
        ship.productHandler.directProduct {"ship_id":3015} after ship.productHandler.beginProduct {"ship_schedule_id":3015} after ship.productHandler.product {"product_index":1,"product_type":1,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":0}
        ship.productHandler.receive {"ship_id":3015} after wait {"seconds":86400} after ship.productHandler.beginProduct {"ship_schedule_id":3015} after ship.productHandler.product {"product_index":1,"product_type":1,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":0}
        ship.sellHandler.sellNoReceive {"ship_id":3015} after wait {"seconds":86400} after ship.productHandler.beginProduct {"ship_schedule_id":3015} after ship.productHandler.product {"product_index":1,"product_type":1,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":0}
        bag.equipHandler.product {"product_index":3,"gold_num":1,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.equipHandler.beginProduct {"equip_schedule_id":3015} after bag.equipHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.equipHandler.removeProduct {"equip_schedule_id":3015} after bag.equipHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.equipHandler.directProduct {"equip_id":3015} after bag.equipHandler.beginProduct {"equip_schedule_id":3015} after bag.equipHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.equipHandler.receive {"equip_id":3015} after wait {"seconds":86400} after bag.equipHandler.beginProduct {"equip_schedule_id":3015} after bag.equipHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.equipHandler.sellNoReceive {"equip_id":3015} after wait {"seconds":86400} after bag.equipHandler.beginProduct {"equip_schedule_id":3015} after bag.equipHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.gunHandler.product {"product_index":3,"gold_num":2,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.gunHandler.begineProduct {"gun_schedule_id":3015} after bag.gunHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.gunHandler.removeProduct {"gun_schedule_id":3015} after bag.gunHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.gunHandler.directProduct {"gun_id":3015} after bag.gunHandler.begineProduct {"gun_schedule_id":3015} after bag.gunHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.gunHandler.receive {"gun_id":3015} after wait {"seconds":86400} after bag.gunHandler.begineProduct {"gun_schedule_id":3015} after bag.gunHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.gunHandler.sellNoReceive {"gun_id":3015} after wait {"seconds":86400} after bag.gunHandler.begineProduct {"gun_schedule_id":3015} after bag.gunHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.planeHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":4}
        bag.planeHandler.beginProduct {"plane_schedule_id":3015} after bag.planeHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.planeHandler.removeProduct {"plane_schedule_id":3015} after bag.planeHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.planeHandler.directProduct {"plane_id":3015} after bag.planeHandler.beginProduct {"plane_schedule_id":3015} after bag.planeHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.planeHandler.receive {"plane_id":3015} after wait {"seconds":86400} after bag.planeHandler.beginProduct {"plane_schedule_id":3015} after bag.planeHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        bag.planeHandler.sellNoReceive {"plane_id":3015} after wait {"seconds":86400} after bag.planeHandler.beginProduct {"plane_schedule_id":3015} after bag.planeHandler.product {"product_index":1,"gold_num":0,"steel_num":0,"oil_num":0,"alum_num":0}
        connector.entryHandler.syncTime {}
        user.nameHandler.check {"name":"Anna 0626"}
        user.nameHandler.change {"name":"Annabel"}
        user.headHandler.set {"head":11}
        user.buyHandler.protectTime {"buy_type":10001}
        user.rankHandler.prize {}
        user.rankHandler.getprizeRankList {"pagenum":20,"index":5}
        user.rankHandler.fightPower {}
        user.rankHandler.getfightPowerRankList {"pagenum":20,"index":0}
        user.rankHandler.shipPower {"ship_type":2}
        user.rankHandler.getshipPowerRankList {"ship_type":1,"pagenum":20,"index":0}
        user.roleHandler.getRoleInfo {"uid":1001}
        ship.repairHandler.repair {"ship_id":1165}
        ship.repairHandler.repairAll {}
        ship.repairHandler.repairFleetAll {"fleet_index":2} after ship.fleetHandler.set {"fleet_index":2,"fleet_ship_list":[{"position":1,"ship_id":1165}]}
        ship.directRepairHandler.repair {"ship_id":1165} after ship.repairHandler.repair {"ship_id":1165}
        ship.directRepairHandler.repairAll {} after ship.repairHandler.repairAll {}
        ship.directRepairHandler.repairFleetAll {"fleet_index":2} after ship.repairHandler.repair {"ship_id":1165} after ship.fleetHandler.set {"fleet_index":2,"fleet_ship_list":[{"position":1,"ship_id":1165}]}
        ship.directRepairHandler.repairFleetAllNew {"fleet_index":2} after ship.repairHandler.repair {"ship_id":1165} after ship.fleetHandler.set {"fleet_index":2,"fleet_ship_list":[{"position":1,"ship_id":1165}]}
        ship.refreshRepairShipHandler.refresh {"ship_id":2014}
        battle.replay.set {"scene_id":3015,"url":"http://127.0.0.1:8098/storage/data_7days/fight"} after pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        technology.technologyHandler.research {"technology_type":1,"technology_id":11400}
        technology.technologyHandler.refresh {}
        technology.technologyHandler.directUp {"technology_type":1,"technology_id":11200} after technology.technologyHandler.research {"technology_type":1,"technology_id":11200}
        ship.sellHandler.sell {"ship_id":1112}
        ship.viewHandler.getInfo {"uid":1001,"ship_id":1155}
        user.shopHandler.buyMonthCard {"card_type":1}
        monthcard.rewardHandle.receiveDailyReward {} after user.shopHandler.buyMonthCard {"card_type":1}
        user.shopHandler.buyShipSkin {"skin_type":1001211}
        user.shopHandler.buy {"card_id":14001}
        user.shopHandler.buy {"card_id":15001}
        user.shopHandler.buy {"card_id":10001}
        user.shopHandler.use {"card_id":14001} after user.shopHandler.buy {"card_id":14001}
        user.shopHandler.use {"card_id":15001} after user.shopHandler.buy {"card_id":15001}
        user.shopHandler.use {"card_id":10001} after user.shopHandler.buy {"card_id":10001}
        user.giftshop.getItemList {}
        skill.skillHandler.research {"skill_id":11400}
        skill.skillHandler.upgrade {"skill_id":11200}
        skill.skillHandler.accelerate {"skill_id":11200} after skill.skillHandler.upgrade {"skill_id":11200}
        skill.skillHandler.directUp {"skill_id":11500}
        skill.skillHandler.directUp {"skill_id":11200}
        skill.skillHandler.refresh {"skill_id":11200}
        skill.skillHandler.set {"skill_list":[11500,11400]}
        skill.skillHandler.buy {"skill_id":11400,"buy_num":2}
        battle.attackHandler.skillAttackStart {"skill_id":11600} after pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        starRatings.startHandle.state {}
        starRatings.startHandle.setState {"star":1}
        user.guideHandle.completeStage {"guide_id":200007,"step_id":1}
        user.guideHandle.setOptionalState {"guide_id":200012,"state":2061}
        user.expedition.getInfo {}
        user.expedition.Start {"expedition_base_id":1182,"ship_id_list":[1134,1145,1155,1165,2014]}
        user.expedition.rewardInfo {"expedition_base_id":1182} after wait {"seconds":86400} after user.expedition.Start {"expedition_base_id":1182,"ship_id_list":[1134,1145,1155,1165,2014]}
        user.expedition.finish {"expedition_base_id":1182} after wait {"seconds":86400} after user.expedition.Start {"expedition_base_id":1182,"ship_id_list":[1134,1145,1155,1165,2014]}
        resIsland.attackHandler.attack {"island_id":33,"attack_index":1} after resIsland.resIslandHandler.getInfo {}
        resIsland.finishHandler.finish {} after resIsland.attackHandler.attack {"island_id":33,"attack_index":1} after resIsland.resIslandHandler.getInfo {}
        pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        pvp.AvgplunderHandler.getRes {"def_id":13} after wait {"seconds":36000}
        pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        pvp.AvgattackHandler.attack {"attack_index":1,"mail_id":3015} after pvp.AvgplunderHandler.getRes {"def_id":13} after wait {"seconds":36000}
        pvp.finishHandler.finish {} after pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        pvp.AvgfinishHandler.finish {} after pvp.AvgattackHandler.attack {"attack_index":1,"mail_id":3015} after pvp.AvgplunderHandler.getRes {"def_id":13} after wait {"seconds":36000}
        pvp.pvpIslandHandler.get {}
        pvp.refreshHandler.refresh {"island_id":6,"is_refresh_all":0}
        pvp.refreshHandler.refresh {"island_id":6,"is_refresh_all":1}
        pvp.respreview.get {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        pvp.detectHandler.detect {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        resIsland.resIslandHandler.getInfo {}
        resIsland.fleetHandler.getInfo {"island_id":23}
        resIsland.fleetHandler.set {"fleet_ship_list":[{"position":1,"ship_id":1155}],"is_install":true}
        resIsland.changeEnemyHandler.change {"island_id":33} after resIsland.resIslandHandler.getInfo {}
        resIsland.resHandler.receive {"res_type":3} after wait {"seconds":7200} after sink {"from":1,"to":20} after resIsland.attackHandler.attack {"island_id":33,"attack_index":1} after resIsland.resIslandHandler.getInfo {}
        building.buildHandler.build {"build_type":10004,"position":38690,"rotation":0}
        building.upgradeHandler.upgrade {"build_id":1047}
        building.upgradeHandler.directUpgrade {"build_id":1045} after building.upgradeHandler.upgrade {"build_id":1045}
        building.refreshUpBuildHandler.refresh {"build_id":1033}
        building.moveHandler.move {"island_list":[{"island_id":1002,"position":37965,"rotation":0}],"build_list":[{"build_id":1033,"position":38690,"rotation":1}]}
        building.islandHandler.build {"island_type":3001,"position":35155,"rotation":0}
        building.islandHandler.change {"island_type":2001,"island_id":1002,"build_list":[{"build_id":1033,"position":38690,"rotation":1},{"build_id":20002,"position":38400,"rotation":0}],"position":42875,"rotation":0} after building.ornamentHandler.place {"build_type":20002,"position":38332}
        building.ornamentHandler.place {"build_type":20002,"position":38332}
        building.ornamentHandler.unplace {"build_type":20002} after building.ornamentHandler.place {"build_type":20002,"position":38332}
        building.wellHandler.gain {"build_id":1020}
        building.goldmineHandler.gain {"build_id":1016}
        building.steelmineHandler.gain {"build_id":1016}
        building.aluminummineHandler.gain {"build_id":1019}
        building.resHandler.getAll {} after building.ornamentHandler.place {"build_type":20002,"position":38332} after user.battlepassHandler.buyVip {}
        building.setGunHandler.setGun {"build_id":1031,"gun_id":3001} after building.setGunHandler.removeGun {"gun_id":3001,"build_id":1031}
        building.setGunHandler.removeGun {"gun_id":3003,"build_id":1033}
        building.setPlaneHandler.setPlane {"build_id":1007,"plane_id":2010,"is_Use":true}
        building.setShipHandler.set {"build_id":1006,"ship_id":1155,"is_install":true}
        building.setShipHandler.set {"build_id":1006,"ship_id":1155,"is_install":0} after building.setShipHandler.set {"build_id":1006,"ship_id":1155,"is_install":1}
        building.dockHandler.addStorage {"buy_type":1,"buy_id":0,"buy_num":1}
        building.dockHandler.addStorage {"buy_type":0,"buy_id":0,"buy_num":1}
        bag.addCapacityHandler.addCapacity {"buy_type":1}
        ship.fleetHandler.readAlarmMsg {"fleet_type":0,"event_id":7}
        user.battlepassHandler.getInfo {}
        user.battlepassHandler.getReward {"reward_id":12001,"reward_type":1}
        user.battlepassHandler.buyVip {}
        user.battlepassHandler.getReward {"reward_id":12001,"reward_type":2} after user.battlepassHandler.buyVip {}
        user.dailyCheckInHandler.getInfo {}
        user.dailyCheckInHandler.sign {}
        arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.getInfo {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.getScoreRanking {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.getDefenderList {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.getSectionRanking {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.getChallengeRecord {} after arena.arenaHandle.getDetailedInfo {}
        arena.battleHandle.battleLog {} after sink {"from":2,"to":20} after arena.arenaHandle.startChallenge {"position":0,"cid":791,"section":6,"rankings":276} after arena.arenaHandle.getDefenderList {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.checkChallengeTimes {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.buyChallengeTimes {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.startChallenge {"position":0,"cid":791,"section":6,"rankings":276} after arena.arenaHandle.getDefenderList {} after arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.sectionRewardReceive {"reward_id":1} after arena.arenaHandle.getDetailedInfo {}
        arena.fleetHandle.fleetset {"fleet_type":1,"ship_list":[{"position":1,"ship_id":1050},{"position":2,"ship_id":1112}]} after arena.arenaHandle.getDetailedInfo {}
        arena.battleHandle.battleFinish {} after arena.arenaHandle.startChallenge {"position":0,"cid":791,"section":6,"rankings":276} after arena.arenaHandle.getDefenderList {} after arena.arenaHandle.getDetailedInfo {}
        701 {"method":1}
        7272 {}
        3130 {"target_id":2,"target_type":1} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        3119 {} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        3121 {"event_id":1} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        7254 {}
        7249 {}
        7247 {}
        7251 {"task_type":0,"activetask_id":53013} after user.shopHandler.buyMonthCard {"card_type":1}
        7256 {"reward_index":1}
        7258 {"reward_index":1}
        7193 {}
        7191 {}
        7195 {"achieve_id":1002}
        601 {}
        3132 {}
        4438 {}
        3131 {} after pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        7691 {}
        7693 {"activity_id":4}
        7651 {}
        7653 {"reward_id":1}
        7694 {}
        sink {"from":2,"to":400} after carbon.attackHandler.attack {"carbon_id":10704,"attack_index":1}
        sink {"from":1,"to":20} after 3131 {} after 3131 {} after pvp.attackHandler.attack {"attack_index":1,"attack_position":1} after pvp.plunderHandler.getRes {"pvp_island_id":3} after pvp.pvpIslandHandler.get {}
        sink {"from":1,"to":20} after pvp.AvgattackHandler.attack {"attack_index":1,"mail_id":3015} after pvp.AvgplunderHandler.getRes {"def_id":13} after wait {"seconds":36000}
        sink {"from":1,"to":20} after resIsland.attackHandler.attack {"island_id":33,"attack_index":1} after resIsland.resIslandHandler.getInfo {}
        sink {"from":2,"to":20} after arena.arenaHandle.startChallenge {"position":0,"cid":791,"section":6,"rankings":276} after arena.arenaHandle.getDefenderList {} after arena.arenaHandle.getDetailedInfo {}
        sink {"from":1,"to":1} after arena.arenaHandle.startChallenge {"position":0,"cid":791,"section":6,"rankings":276} after arena.arenaHandle.getDefenderList {} after arena.arenaHandle.getDetailedInfo {}
        """;
}
